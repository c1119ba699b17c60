using System.Text.Json;

namespace FiveChairs.Stage;

/// <summary>A value that has its own way of being written in content, such as "20 +8".</summary>
public interface IReadsItself<out T>
    where T : class
{
    /// <summary>Reads what the reader stands on, up to its last token.</summary>
    /// <exception cref="JsonException">It is written wrongly; the message tells what would be right.</exception>
    static abstract T ReadFrom(ref Utf8JsonReader reader);
}
