namespace FiveChairs.Game;

/// <summary>What an operation of the backend answers. A failure is an answer too, never an exception.</summary>
public record FunctionResponse
{
    public BackendError ErrorCode { get; init; }

    public string? ErrorDetails { get; init; }

    public bool IsError => ErrorCode != BackendError.None;

    /// <summary>Nobody knows whether it was done: whoever still wants it asks again with the same id.</summary>
    public bool IsUndecided => ErrorCode is BackendError.ApiError or BackendError.FunctionExecutionError;

    public string GetErrorReport() => ErrorDetails is null ? $"{ErrorCode:G}" : $"{ErrorCode:G} - {ErrorDetails}";

    public static T Error<T>(BackendError errorCode, string? details = null)
        where T : FunctionResponse, new() => errorCode == BackendError.None
        ? throw new ArgumentException("Invalid error code", nameof(errorCode))
        : new T { ErrorCode = errorCode, ErrorDetails = details };
}
