namespace FiveChairs.Screens;

/// <summary>What stands beside the commands: the name of one, what it costs, and below that all that it does.</summary>
public sealed class CommandText : Component
{
    private const float Height = 41;
    private const float NameHeight = 12;
    private const float Gap = 7;
    private const float Squeeze = 1.1f; // three lines come a little closer

    // Where a unit has few pixels, the letters use what room there is.
    private const float FewPixels = 1.7f;
    private const float Larger = 1.2f;

    private readonly Line _name = new() { Pivot = new(0, 1) };
    private readonly Line _sentence = new() { MaxLines = 0, Colour = Skin.SoftInk, Pivot = new(0, 1) };
    private readonly Line _cost = new() { Pivot = new(1, 1) };

    public CommandText()
    {
        Add(_name);
        Add(_sentence);
        Add(_cost);
    }

    /// <summary>From its left edge, where it is placed.</summary>
    public float Width { get; set; }

    public string Text => $"{_name.PlainText} {_sentence.PlainText} {_cost.PlainText}".Trim();

    private static float LetterSize => Devices.Current.Window.PixelsPerUnit < FewPixels ? Larger : 1;

    /// <summary>All of it can be read in letters of the usual size.</summary>
    public bool HasRoomFor(string sentence, float width)
    {
        var text = new Line { Text = Markup.Strip(sentence), FontSize = Skin.SmallText * LetterSize, MaxLines = 0, Size = new(width, 0) };
        return text.PrintedSize.Y <= Height - NameHeight + Squeeze;
    }

    public void Show(string name, string sentence, string cost = "")
    {
        var size = LetterSize;
        (_name.FontSize, _cost.FontSize, _sentence.FontSize) = (Skin.ButtonText * size, Skin.ButtonText * size, Skin.SmallText * size);
        (_name.Text, _cost.Text, _sentence.Text) = (name, cost, Markup.Strip(sentence)); // its colours are made for dark ground
        _name.Size = new(Width - (cost.Length > 0 ? _cost.PrintedSize.X + Gap : 0), NameHeight);
        var nameHeight = name.Length > 0 ? NameHeight : 0;
        _sentence.Size = new(Width, Height - nameHeight);
        var top = (nameHeight + Math.Min(_sentence.PrintedSize.Y, _sentence.Size.Y)) / 2;
        _name.Position = new(0, top);
        _cost.Position = new(Width, top);
        _sentence.Position = new(0, top - nameHeight);
    }
}
