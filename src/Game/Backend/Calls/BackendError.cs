namespace FiveChairs.Game;

/// <summary>Why an operation of the backend failed.</summary>
public enum BackendError
{
    None = 0,
    General = 1,
    ServerInternal = 2,
    InvalidRequest = 3,
    ArgumentMissing = 4,
    ArgumentOutOfRange = 5,

    /// <summary>The call didn't get through, or its answer didn't.</summary>
    ApiError = 6,
    MalformedData = 7,
    FeatureUnavailable = 8,

    /// <summary>The operation itself broke down.</summary>
    FunctionExecutionError = 9,
    ConfigError = 10,
    UnknownId = 11,
    CurrencyMismatch = 12,

    /// <summary>The game showed another price than is asked.</summary>
    PriceMismatch = 13,

    /// <summary>The game counts other diamonds than there are.</summary>
    BalanceMismatch = 14,
    CantAffordPurchase = 15,
    TimerLocked = 16,
    Rejected = 17,
    FriendCodeMissing = 18,
    FriendCodeInvalid = 19,
    AlreadyFriends = 20,
    OutOfAdViews = 21,
    ItemAlreadyOwned = 22,
}
