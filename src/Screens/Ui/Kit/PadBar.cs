using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Tells whoever holds a pad which of its buttons do what, in the place of buttons for the pointer.</summary>
public sealed class PadBar : Component
{
    private const float Margin = 8;

    private readonly ResizeChildLabelGreater _fit;
    private readonly Vector2 _size;

    public PadBar(Vector2 size)
    {
        (Name, _size) = ("Pad bar", size);
        Object.Attach(Skin.Frame(Skin.DarkPanel, size.X, size.Y));
        _fit = Object.Attach(new ResizeChildLabelGreater());
    }

    /// <summary>Shows these while a pad is in use.</summary>
    /// <returns>Whether it is.</returns>
    public bool Show(params IReadOnlyList<(string[] Events, string Key)> hints)
    {
        Active = InputManager.UsesPad && hints.Count > 0;
        foreach (var old in Object.AllBelow<LabelLocalization>().ToList())
            old.Object.Destroy();
        var width = (_size.X - Margin) / Math.Max(1, hints.Count);
        for (var i = 0; Active && i < hints.Count; i++)
        {
            var place = new Vector2(CenteringLayoutGroup.PlaceOf(i, hints.Count, width), 1);
            var caption = Add(new Line { FontSize = Skin.ButtonText, MaxLines = 0, Position = place, Size = new(width - Margin, 0), Depth = 1 }.OnPicture());
            var signs = string.Concat(hints[i].Events.Select(InputManager.PadSign));
            caption.Object.Attach(new LabelLocalization(hints[i].Key) { BeforeAddition = signs + " " }).OnLanguageChange();
        }

        _fit.OnControllerChange();
        return InputManager.UsesPad;
    }
}
