namespace FiveChairs.Stage;

/// <summary>
/// Something wrong in a file that people write: where, what was found, what would be right.
/// Lines count from 1; 0 means the whole file.
/// </summary>
public sealed record ContentProblem(string File, int Line, string Message)
{
    public override string ToString() => Line > 0 ? $"{File}:{Line}: {Message}" : $"{File}: {Message}";
}
