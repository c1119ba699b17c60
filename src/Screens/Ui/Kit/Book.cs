using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>An open book over the table, with arrows that turn its leaves. What stands on it lies in a layer of its own below them.</summary>
public sealed class Book : Component
{
    /// <summary>Of the screen that it lies on: over a fight, under the bar whose button closes it again.</summary>
    public const int Depth = ScreenList.StatusBarDepth - 1;

    private const float TurnSeconds = 0.25f;

    private static readonly Vector2 Place = new(0, -15);
    private static readonly Vector2 Size = new(552, 294);
    private static readonly Vector2 MagazineSize = new(540, 316);
    private static readonly Vector2 Binding = new(14, 11); // on both sides of a leaf

    private readonly Sprite _leaf;

    /// <param name="isMagazine">Larger, and without a cover; it lies over the bar.</param>
    public Book(GameScreen screen, string previousMethod, string nextMethod, bool isMagazine = false)
    {
        Name = "Book";
        Position = isMagazine ? default : Place;
        var size = isMagazine ? MagazineSize : Size;
        Object.Attach(new Sprite(isMagazine ? "magazine-open" : "book-open", size));
        Object.Attach(new HitBox());
        Top = Object.Add(new SceneObject("Top", new Panel { Depth = (isMagazine ? ScreenList.StatusBarDepth + 2 : Depth) + 3 }));
        _leaf = Skin.Frame(Skin.Page, (size.X / 2) - Binding.X, size.Y - (2 * Binding.Y));
        (_leaf.Name, _leaf.Pivot, _leaf.Active) = ("Leaf", new(0, 0.5f), false);
        Top.Add(_leaf);
        Previous = AddArrow(screen, "Previous", "ui-arrow", -1, previousMethod);
        Next = AddArrow(screen, "Next", "ui-arrow-right", 1, nextMethod);
        Top.Add(new CloseButton(screen, nameof(GameScreen.Close)) { Position = (size / 2) - new Vector2(2, 1) });
    }

    /// <summary>Over both faces and all that stands on them.</summary>
    public SceneObject Top { get; }

    public SimpleButton Previous { get; }

    public SimpleButton Next { get; }

    /// <summary>The keys for the page before and the next one press its arrows.</summary>
    /// <returns>False for any other key.</returns>
    public bool Press(string evt)
    {
        var arrow = evt switch
        {
            InputEvents.TabLeft => Previous,
            InputEvents.TabRight => Next,
            _ => null,
        };
        if (arrow is { Active: true })
            arrow.ControllerClick();
        return arrow is not null;
    }

    /// <summary>After the last page the arrow closes what one has read.</summary>
    public void ShowEnd(bool isLast) => Next.Object.Child("Arrow")?.Get<Sprite>().Picture = isLast ? "icon_symbol_tick" : "ui-arrow-right";

    /// <summary>A leaf bends over the middle of the book.</summary>
    /// <param name="way">1 forwards, -1 back.</param>
    public void Turn(int way)
    {
        MediaLibrary.PlayAudio("page");
        _leaf.Object.StopTweens();
        _leaf.Active = true;
        Scene.Current.Tweens.Start(_leaf.Object, TurnSeconds, share =>
        {
            _leaf.Scale = new(way * MathF.Cos(share * MathF.PI), 1);
            _leaf.Alpha = MathF.Min(1, 2 - (2 * share));
        }, realTime: true).Landed = () => _leaf.Active = false;
    }

    private SimpleButton AddArrow(GameScreen screen, string name, string picture, int side, string method)
    {
        var arrow = Top.Add(new SimpleButton("", screen, method) { Name = name, Look = ButtonLook.Yellow, Size = new(31, 37), Position = new(side * 286, 0) });
        arrow.Add(new Sprite(picture, new Vector2(17)) { Name = "Arrow", Depth = 1, Position = new(0, 1.5f), Colour = Skin.SoftInk });
        KeyTag.AddForPad(arrow, side < 0 ? InputEvents.TabLeft : InputEvents.TabRight);
        return arrow;
    }
}
