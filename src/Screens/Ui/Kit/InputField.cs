using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A line to write, which keys and pad reach as they do a button: the confirm key begins, Enter ends. Empty, it shows a pale example.</summary>
public sealed class InputField : Component, IControllerClick
{
    private const float ExampleAlpha = 0.35f;
    private const float Margin = 4;

    private readonly Line _example;

    public InputField(string name, Vector2 size, float fontSize)
    {
        Input = new TextInput(size, fontSize, frame: Skin.Inset) { Name = name, Colour = Skin.Ink };
        Input.Object.Attach(this);
        Button = Object.Attach(new SimpleButton { KeepsColours = true, HighlightOnPress = false });
        _example = Add(new Line
        {
            Name = "Example", FontSize = fontSize, Alpha = ExampleAlpha,
            Pivot = new(0, 0.5f), Position = new(Margin - (size.X / 2), 0), Size = size - new Vector2(2 * Margin, 4),
        });
    }

    public TextInput Input { get; }

    public SimpleButton Button { get; }

    public string Example { set => _example.Text = value; }

    public override void EachFrame() => _example.Active = Input is { Text.Length: 0, IsWriting: false };

    public void ControllerClick() => Input.Write();
}
