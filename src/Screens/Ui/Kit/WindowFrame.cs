using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A screen's window: wooden frame, page, ribbon with the title, and a way out. What it covers can't be touched.</summary>
public sealed class WindowFrame : Component, IOnLanguageChange
{
    private const float RibbonHeight = 28;
    private const float RibbonMargin = 64;

    /// <summary>Without a close method it has no close button.</summary>
    public WindowFrame(string titleKey, float width, float height, Component? target = null, string closeMethod = "")
    {
        Size = new(width, height);
        Object.Attach(Skin.Frame(Skin.Window, width, height));
        Object.Attach(new HitBox());
        Ribbon = Add(Skin.Frame(Skin.Ribbon, 0, RibbonHeight));
        Ribbon.Position = new(0, (height / 2) - 1);
        Title = Add(new Line(titleKey) { Name = "Title", FontSize = Skin.TitleText, Position = Ribbon.Position + new Vector2(0, 2.5f) }.OnPicture());
        FitRibbon();
        if (target is not null)
            Closer = Add(new CloseButton(target, closeMethod) { Position = new((width / 2) - 9, (height / 2) - 9) });
    }

    public Vector2 Size { get; }

    /// <summary>The page inside the frame, clear of the title.</summary>
    public Rect Page => new((-Size.X / 2) + 14, (-Size.Y / 2) + 14, Size.X - 28, Size.Y - 34);

    public Sprite Ribbon { get; }

    public Label Title { get; }

    public CloseButton? Closer { get; }

    /// <summary>Lets the player change to the other form of this window.</summary>
    /// <param name="changeMethod">Of the screen, by name.</param>
    public FormButton AddForms(Component screen, string changeMethod, bool isWide) =>
        Add(new FormButton(Closer ?? throw new InvalidOperationException("Forms are changed beside the cross"), screen, changeMethod, isWide));

    // Titles differ in length with the language.
    public override void Activated() => FitRibbon();

    public void OnLanguageChange() => FitRibbon();

    private void FitRibbon()
    {
        var widest = Size.X - 40;
        Title.Size = default;
        var width = Math.Clamp(Title.Measure(Title.PlainText) + RibbonMargin, 110, widest);
        Ribbon.Size = new(width, RibbonHeight);
        Title.Size = new(width - RibbonMargin + 6, RibbonHeight - 8);
        Ribbon.Active = Title.Text.Length > 0;
    }
}
