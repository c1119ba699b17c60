using System.Numerics;

namespace FiveChairs.Stage;

/// <summary>A field to write a line into: typing, caret, selection, copy and paste.</summary>
public sealed partial class TextInput : Component
{
    private const float Margin = 4;
    private const float BlinkSeconds = 0.5f;

    private readonly Label _shown;
    private readonly Sprite _caret;
    private readonly Sprite _marked;
    private readonly float _width;
    private int _anchor;
    private int _first;
    private double _blinkStart;
    private double _repeatAt;
    private double _begunAt;

    /// <summary>The frame is a picture that stretches around the field.</summary>
    public TextInput(Vector2 size, float fontSize = 10, string text = "", string frame = "")
    {
        _width = size.X - (2 * Margin);
        Object.Attach(new Sprite(frame, size) { Fill = SpriteFill.Sliced });
        Box = Object.Attach(new HitBox(size));
        Box.Clicked += () => PutCaret(Devices.Current.Pointer.Position);
        var line = fontSize * 1.2f;
        _marked = Add(new Sprite(Sprite.Plain, new(0, line)) { Name = "Selection", Pivot = new(0, 0.5f), Colour = Colour.Hex("69A6D080") });
        _shown = Add(new Label
        {
            Name = "Text", FontSize = fontSize, ReadsMarkup = false, Pivot = new(0, 0.5f), Position = new(-_width / 2, 0), Colour = Colour.Black,
        });
        _caret = Add(new Sprite(Sprite.Plain, new(0.8f, line)) { Name = "Caret", Colour = Colour.Black });
        (_caret.Active, _marked.Active) = (false, false);
        Text = text;
    }

    public HitBox Box { get; }

    public Colour Colour
    {
        get => _shown.Colour;
        set => (_shown.Colour, _caret.Colour) = (value, value);
    }

    public int MaxLength { get; set; } = 24;

    /// <summary>Which characters it takes; all when null.</summary>
    public Func<char, bool>? Accepts { get; set; }

    /// <summary>Puts right what is typed or pasted, such as small letters. What stands behind the caret stays there.</summary>
    public Func<string, string>? Tidy { get; set; }

    public string Text
    {
        get;
        set
        {
            var text = value.Length > MaxLength ? value[..MaxLength] : value;
            if (field == text)
                return;
            field = text;
            Caret = _anchor = Math.Min(Caret, text.Length);
            Show();
            Changed?.Invoke(text);
        }
    }

    = "";

    /// <summary>Letters before the caret.</summary>
    public int Caret { get; private set; }

    public string Selection => Text[Math.Min(Caret, _anchor)..Math.Max(Caret, _anchor)];

    public bool IsWriting => Devices.Current.Writing == this;

    public event Action<string>? Changed;

    /// <summary>The player pressed Enter.</summary>
    public event Action<string>? Submitted;

    /// <summary>Escape left it with nothing written.</summary>
    public event Action? GivenUp;

    /// <summary>Takes the keyboard, with all of its text selected.</summary>
    public void Write()
    {
        Devices.Current.Writing?.StopWriting();
        Devices.Current.Writing = this;
        _begunAt = Scene.Current.Clock.Real;
        (_anchor, Caret) = (0, Text.Length);
        Show();
    }

    public void StopWriting()
    {
        if (!IsWriting)
            return;
        Devices.Current.Writing = null;
        _anchor = Caret;
        Show();
    }

    public override void Deactivated() => StopWriting();

    public override void EachFrame()
    {
        if (!IsWriting || _begunAt == Scene.Current.Clock.Real)
            return; // the key that began it is no part of the text, and Enter would end it at once
        var devices = Devices.Current;
        foreach (var key in devices.Keys.WentDown)
            Press(key);
        if (!IsWriting || _begunAt == Scene.Current.Clock.Real)
            return;
        Repeat(devices.Keys);
        TakeTyped();
        _caret.Active = (int)((Scene.Current.Clock.Real - _blinkStart) / BlinkSeconds) % 2 == 0;
    }

    private void PutCaret(Vector2 scenePoint)
    {
        if (!IsWriting)
            Write();
        var x = Object.FromScene(scenePoint).X - _shown.Position.X;
        var place = Enumerable.Range(_first, _shown.Text.Length + 1).MinBy(letters => Math.Abs(WidthOf(letters) - x));
        Caret = _anchor = place;
        Show();
    }

    // From the first letter on show.
    private float WidthOf(int letters) => _shown.Measure(Text[_first..Math.Max(_first, letters)]);

    // Of a text longer than the field, the part around the caret is shown.
    private void ChooseFirst()
    {
        _first = Math.Min(_first, Caret);
        while (WidthOf(Caret) > _width)
            _first++;
        while (_first > 0 && _shown.Measure(Text[(_first - 1)..]) <= _width)
            _first--;
    }

    private void Show()
    {
        _blinkStart = Scene.Current.Clock.Real;
        ChooseFirst();
        var end = Text.Length;
        while (end > Caret && WidthOf(end) > _width)
            end--;
        _shown.Text = Text[_first..end];

        var left = -_width / 2;
        var from = WidthOf(Math.Min(Caret, _anchor));
        var to = Math.Min(_width, WidthOf(Math.Max(Caret, _anchor)));
        _caret.Position = new(left + WidthOf(Caret), 0);
        _caret.Active = IsWriting;
        _marked.Position = new(left + from, 0);
        _marked.Size = _marked.Size with { X = to - from };
        _marked.Active = IsWriting && Caret != _anchor;
    }
}
