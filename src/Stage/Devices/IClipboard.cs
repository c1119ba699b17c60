namespace FiveChairs.Stage;

/// <summary>Where copied text goes.</summary>
public interface IClipboard
{
    string Text { get; set; }
}

/// <summary>A clipboard of the game's own, for tests and for systems that offer none.</summary>
public sealed class OwnClipboard : IClipboard
{
    public string Text { get; set; } = "";
}
