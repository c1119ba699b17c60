namespace FiveChairs.Game;

/// <summary>A call to the backend that didn't get through.</summary>
public sealed class BackendException(BackendException.Reason code, string message = "") : Exception($"{code:G} - {message}")
{
    /// <summary>By the backend's own numbers.</summary>
    public enum Reason
    {
        ConnectionError = 2,
        AccountNotFound = 1001,
        ServiceUnavailable = 1123,
        DownstreamServiceUnavailable = 1127,
        ConcurrentEditError = 1133,
        ClientRequestRateLimitExceeded = 1199,
        DataUpdateRateExceeded = 1287,
        ConcurrentRequestLimitExceeded = 1342,
    }

    public Reason Code => code;

    /// <summary>The backend can't be reached: the player is asked to try again.</summary>
    public bool IsConnectionError => code is Reason.ConnectionError or Reason.ServiceUnavailable;

    /// <summary>A moment later the same call may well succeed.</summary>
    public bool IsRetrySafe => IsConnectionError || code is Reason.DownstreamServiceUnavailable or Reason.ConcurrentEditError
        or Reason.ClientRequestRateLimitExceeded or Reason.DataUpdateRateExceeded or Reason.ConcurrentRequestLimitExceeded;
}
