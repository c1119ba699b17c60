using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Sheet, equipment and bag of a member side by side, for those who play at a desk.</summary>
public sealed class PlayerSheetWide : DollScreen
{
    public static ScreenRow Row => new(Panel, ScreenList.SheetDepth, static () => [new PlayerSheetWide()], PanelStates.PlayerSheetWide) { KeepsTavern = true };

    private const string Panel = "Panel-PlayerSheetWide";
    private const float Width = 604;
    private const float Height = 294;
    private const float SlotStep = 39.5f;

    // The bag stands at the right of the numbers.
    private static readonly Vector2 StatsPlace = new(-63, 0);

    private readonly SceneObject _root = new("Sheet");
    private readonly SimpleButton _editCharButton = new("PlayerSheet_Edit") { Look = ButtonLook.Brown, Size = new(122, 25), Position = new(228, -130) };
    private MemberTitle? _title;

    private PlayerStats Stats => field ??= new(isSheet: true) { Position = StatsPlace };

    protected override int FirstFocus =>
        Math.Max(0, FocusButtons().ToList().FindIndex(button => button.Find<StashItemDrag>() is { } slot && IsSelected(slot.SlotType, slot.Index)));

    /// <summary>Shows it anew when something changed that it can't notice.</summary>
    public static void UpdateScreen()
    {
        if (ScreenHelper.Current is { } screens && screens.IsPanelActive(Panel))
            screens.GetScreen<PlayerSheetWide>(Panel)?.UpdatePlayer();
    }

    public override void Wake()
    {
        Add(new Shade());
        Object.Add(_root);
        var window = _root.Add(new WindowFrame("", Width, Height, this, nameof(Close)) { Position = new(0, -10) });
        window.Closer?.Position = new(286, 138); // as wide as the narrowest screen, it has no room for the corner outside
        _root.Add(Stats);
        Stats.SkillChosen += DeselectItem;
        _title = _root.Add(new MemberTitle(window, this, nameof(PreviousPlayer), nameof(NextPlayer)));
        Doll = _root.Add(new PaperDoll(this, 30, new(64, 0), 62) { Position = new(-257, -107) });
        Inventory = _root.Add(new PartyInventory(3, new(37.5f), new(SlotStep)) { Position = new(188, 106) });
        Inventory.Init("", "", nameof(PartyInventory.HighlightItem), nameof(PartyInventory.RemoveHighlight), Inventory,
            (slot, index) =>
            {
                StashItemDrag.AddTo(slot, this, SlotType.Stash, index);
                slot.IsMarkAtLeft = true; // the window's cross lies at the right
            });
        ItemStats = _root.Add(new ItemStatsDisplay(new(312, 109)) { IsForWearing = true, Position = new(8, -85.5f) });
        _editCharButton.SetClickDelegate(nameof(EditCharacter), this);
        _root.Add(_editCharButton);
    }

    public override void Activated()
    {
        base.Activated();
        _editCharButton.Active = Helper.CanEditSelected;
        WindowOpening.Open(_root);
    }

    // A thing is described where the chosen skill would be.
    public override void EachFrame()
    {
        var showsItem = (HighlightItem ?? SelectedItem) is not null;
        if (ItemStats.Active == showsItem && Stats.IsPageShown != showsItem)
            return;
        ItemStats.Active = showsItem;
        Stats.IsPageShown = !showsItem;
    }

    public override void UpdatePlayer()
    {
        base.UpdatePlayer();
        if (Selected is not { } member)
            return;
        Stats.SetCharacter(member, visualFX: false);
        _title?.Show(member);
    }

    public void EditCharacter() => ScreenHelper.Instance.Trigger(PanelStates.ResetPlayer);

    public override void Close()
    {
        HUD.UpdatePlayerHudVisibility();
        base.Close();
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case var _ when Stats.SelectSkillByKey(evt):
                break;
            case InputEvents.Confirm when Stats.UpgradeSkillButton is { IsActiveInScene: true, IsEnabled: true }:
                Stats.UpgradeSkill();
                break;
            case InputEvents.Action2:
                StashUseItem();
                break;
            case InputEvents.Action3 when Helper.CanEditSelected:
                EditCharacter();
                break;
            case InputEvents.TabLeft:
                PreviousPlayer();
                break;
            case InputEvents.TabRight:
                NextPlayer();
                break;
            case InputEvents.CharacterSheet:
                Close();
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }
}
