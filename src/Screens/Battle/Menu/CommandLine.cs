using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The line over the commands: the name of one, a sentence, and what it costs.</summary>
public sealed class CommandLine : Component
{
    private const float Margin = 11;
    private const float Gap = 7;

    // Where a unit has few pixels, the letters use what room there is.
    private const float FewPixels = 1.7f;
    private const float Larger = 1.2f;

    private const string Ellipsis = "...";

    private static readonly string[] SentenceEnds = [". ", "! ", "? ", "。", "！", "？"];
    private static readonly string[] Pauses = ["; ", ", ", ": ", "、", "，", "："];

    private readonly Label _name = Skin.Literal("", Skin.ButtonText);
    private readonly Label _sentence = Skin.Literal("", Skin.SmallText);
    private readonly Label _cost = Skin.Literal("", Skin.ButtonText);
    private float _width;

    public CommandLine()
    {
        _name.Pivot = _sentence.Pivot = new(0, 0.5f);
        _cost.Pivot = new(1, 0.5f);
        _sentence.Colour = Skin.SoftInk;
        (_name.Fit, _name.MaxLines, _sentence.Fit, _sentence.MaxLines) = (TextFit.Shrink, 1, TextFit.Ellipsis, 1);
        Add(_name);
        Add(_sentence);
        Add(_cost);
    }

    /// <summary>Of the card that it stands on.</summary>
    public float Width
    {
        set
        {
            _width = value;
            _name.Position = new((-value / 2) + Margin, 0);
            _cost.Position = new((value / 2) - Margin, 0);
        }
    }

    /// <summary>The sentence had to be cut.</summary>
    public bool IsShortened { get; private set; }

    public string Text => $"{_name.PlainText} {_sentence.PlainText} {_cost.PlainText}".Trim();

    /// <param name="instead">Says less, for when not even a part of the sentence has room.</param>
    public void Show(string name, string sentence, string cost = "", string instead = "")
    {
        var size = Devices.Current.Window.PixelsPerUnit < FewPixels ? Larger : 1;
        (_name.FontSize, _cost.FontSize, _sentence.FontSize) = (Skin.ButtonText * size, Skin.ButtonText * size, Skin.SmallText * size);
        (_name.Text, _cost.Text) = (name, cost);
        var room = _width - (2 * Margin) - (cost.Length > 0 ? _cost.PrintedSize.X + Gap : 0);
        _name.Size = new(Math.Min(room, _name.Measure(Markup.Strip(name)) + 1), 13);
        room -= _name.Size.X + Gap;
        var whole = Markup.Strip(sentence).Replace('\n', ' ');
        var shown = Fit(whole, Markup.Strip(instead), room);
        IsShortened = shown != whole || _sentence.Measure(shown) > room;
        _sentence.Position = _name.Position + new Vector2(_name.Size.X + Gap, -0.5f);
        _sentence.Size = new(Math.Max(1, room), 11 * size);
        _sentence.Text = room > 20 ? shown : "";
    }

    // Whole sentences, else the short text, else a part that shows that more would come.
    private string Fit(string text, string instead, float room)
    {
        var sentences = FirstPart(text, SentenceEnds, room, length: 1);
        if (_sentence.Measure(sentences) <= room)
            return sentences;
        if (instead.Length > 0 && _sentence.Measure(instead) <= room)
            return instead;
        var part = FirstPart(sentences, Pauses, room - _sentence.Measure(Ellipsis), length: 0);
        if (part == sentences)
            part = FirstPart(sentences, [" "], room - _sentence.Measure(Ellipsis), length: 0); // half a word says nothing
        return part == sentences ? text : part + Ellipsis;
    }

    /// <param name="length">Of the mark's part that stays.</param>
    private string FirstPart(string text, string[] marks, float room, int length)
    {
        while (_sentence.Measure(text) > room)
        {
            var end = marks.Max(mark => text.LastIndexOf(mark, text.Length - 2, StringComparison.Ordinal));
            if (end <= 0)
                return text;
            text = text[..(end + length)];
        }

        return text;
    }
}
