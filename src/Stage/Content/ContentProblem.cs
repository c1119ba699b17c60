using System.Text.Json;

namespace FiveChairs.Stage;

/// <summary>
/// Something wrong in a file that people write: where, what was found, what would be right.
/// Lines count from 1; 0 means the whole file.
/// </summary>
public sealed record ContentProblem(string File, int Line, string Message)
{
    /// <summary>What the reader of a JSON file found, at its line where it knows that.</summary>
    public static ContentProblem Of(string file, JsonException error) =>
        new(file, error.LineNumber is { } line ? (int)line + 1 : 0, Reason(error));

    /// <summary>Names the file that people write, not the copy of it that the program reads.</summary>
    /// <param name="content">The folder of these copies.</param>
    public ContentProblem AsWritten(string content) => this with { File = Path.Combine("content", Path.GetRelativePath(content, File)) };

    /// <summary>Without the reader's own count of lines, which begins at 0.</summary>
    internal static string Reason(JsonException error) => error.Message.Split(" Path:")[0].Split(" LineNumber:")[0];

    public override string ToString() => Line > 0 ? $"{File}:{Line}: {Message}" : $"{File}: {Message}";
}
