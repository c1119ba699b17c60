using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A window over most of the table. At its left stands a member with all it wears, which takes and eats what is dropped on it.</summary>
public abstract class WideScreen : DollScreen
{
    private const float Grown = 1.3f;
    private const float RibbonDrop = 8;
    private const float TurnSeconds = 0.2f;

    private static readonly Vector2 WindowPlace = new(0, -9.5f);
    private static readonly Vector2 WindowSize = new(592, 307);
    private static readonly Vector2 FigurePlace = new(-196, 36);

    protected SceneObject Root { get; } = new("Window");

    /// <summary>Puts on what is chosen in the bag, or eats it; takes off what is worn. It may lie on a page, so each screen adds it.</summary>
    protected SimpleButton UseButton { get; } = new("") { Name = "Button-Use" };

    protected override PortraitStage Figure { get; } = new(isSheet: false, Grown) { Position = FigurePlace };

    public override void Wake()
    {
        Add(new Shade());
        Object.Add(Root);
        var window = Root.Add(new WindowFrame("", WindowSize.X, WindowSize.Y, this, nameof(Close)) { Position = WindowPlace });
        window.Closer?.Position = new(280, 139);
        // Clear of the status bar, which may be long.
        window.Ribbon.Position -= new Vector2(0, RibbonDrop);
        window.Title.Position -= new Vector2(0, RibbonDrop);
        window.AddForms(this, nameof(ChangeForm), isWide: true);
        Title = Root.Add(new CharacterTitlebar(window, this, nameof(PreviousPlayer), nameof(NextPlayer)) { ClampWidth = 264 });
        var side = Root.Add(new SceneObject("Member"));
        side.Add(Figure);
        AddMouth(Figure, Grown);
        Doll = side.Add(new PaperDoll(this, DollLayout.OnFigure) { Position = FigurePlace - new Vector2(0, 58) });
        Doll.Weapon.Button.Object.Attach(new FocusWay { Up = Title.Arrows[0] }); // over the figure, which is no button
        Doll.Shield.Button.Object.Attach(new FocusWay { Up = Title.Arrows[1] });
        UseButton.SetClickDelegate(nameof(StashUseItem), this);
        UseButton.Add(new KeyTag()).Show(InputEvents.Action2); // the focus may be elsewhere
    }

    public override void Activated()
    {
        base.Activated();
        WindowOpening.Open(Root);
    }

    public override void EachFrame() => UseButton.Active = SelectedItem is not null && IsChoiceDescribed;

    public override void SetSelected(SlotType type, int index)
    {
        base.SetSelected(type, index);
        UseButton.Text = Texts.Current.Get((type, SelectedItem) switch
        {
            (not SlotType.Stash, _) => "System_Unequip",
            (_, not { ItemType: ItemType.Usable }) => "System_Equip",
            (_, var food) when Appetite.IsMeal(food) => "System_Consume",
            _ => "System_Use",
        });
        UseButton.IsEnabled = type != SlotType.Stash || SelectedItem is { IsEquippable: true } || IsFood(SelectedItem);
    }

    // The next bite is at hand.
    protected override void AfterConsuming() => SetSelected(SelectedType, HandIndex);

    // The next one stands on the back of the card.
    protected override void ChangePlayer(bool isNext)
    {
        base.ChangePlayer(isNext);
        Figure.Object.StopTweens();
        Figure.Scale = new(0.1f, 1);
        Figure.Object.ScaleTo(Vector2.One, TurnSeconds, realTime: true);
    }

    /// <summary>Shows the small form, with the same choice.</summary>
    public abstract void ChangeForm();
}
