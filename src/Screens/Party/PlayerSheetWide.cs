/*
 * Adds the member's skills and the party's bag to what WideScreen provides, all in one window. The
 * page of the chosen skill and the description of a thing share one rectangle, and EachFrame
 * decides which of them is seen. Choosing a skill deselects the item, so the two don't compete for
 * that place. UpdatePlayer refreshes what belongs to the member, UpdateStash what belongs to the
 * bag.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Sheet, equipment and bag of a member side by side.</summary>
public sealed class PlayerSheetWide : WideScreen
{
    public static ScreenRow Row => new("Panel-PlayerSheetWide", ScreenList.SheetDepth, static () => [new PlayerSheetWide()], PanelStates.PlayerSheetWide)
    {
        KeepsTavern = true,
        Holds = HeldTalk.All,
    };

    private const float ButtonRoom = 112;

    private readonly SimpleButton _editCharButton = new() { Name = "PlayerSheet_Edit" };
    private BagHeading? _heading;

    public PlayerStats Stats => field ??= new(isSheet: true, StatsLayout.Wide);

    /// <summary>
    /// With no thing or place selected the focus starts on the chosen skill, otherwise on the slot
    /// the base class picks. If none is found, the -1 becomes 0, the first button.
    /// </summary>
    protected override int FirstFocus => Math.Max(0, FocusButtons().ToList().FindIndex(button => SelectedType == SlotType.None
        ? button.Find<SkillSlot>() is { IsSelected: true }
        : button.Find<StashItemDrag>() is { } slot && IsFirstFocus(slot)));

    public override void Wake()
    {
        base.Wake();
        Root.Add(Stats);
        // Without this the item would stay selected and its description would keep covering the
        // page of the skill.
        Stats.SkillChosen += DeselectItem;
        _heading = Root.Add(new BagHeading(148) { Position = new(208, 102) });
        Inventory = Root.Add(new PartyInventory(5, new(29.4f, 33), new(30.6f, 35)) { Position = new(147, 74) });
        // The inventory is given as the target of its own highlighting methods, while each slot
        // gets a drag handler that reports to this screen with the slot's index.
        Inventory.Init("", "", nameof(PartyInventory.HighlightItem), nameof(PartyInventory.RemoveHighlight), Inventory,
            (slot, index) => StashItemDrag.AddTo(slot, this, SlotType.Stash, index));
        // The same rectangle that Stats uses for its page, so that one can take the place of the
        // other.
        var page = StatsLayout.Wide.Page;
        ItemStats = Root.Add(new ItemStatsDisplay(page.Size) { IsForWearing = true, ButtonRoom = ButtonRoom, Position = page.Centre });
        UseButton.Size = new(98, 28);
        Root.Add(UseButton).Position = new(224, -124);
        AddEditButton();
        KeyTag.AddForPad(_editCharButton, InputEvents.Action3);
    }

    public override void Activated()
    {
        base.Activated();
        Stats.SelectImprovable();
    }

    // A thing is described where the chosen skill would be.
    public override void EachFrame()
    {
        base.EachFrame();
        // Three cases: a described thing shows its own page, a selected but empty place shows
        // neither, and with nothing selected the skill's page is back.
        ItemStats.Active = Described is not null;
        Stats.IsPageShown = Described is null && SelectedType == SlotType.None; // an empty place has nothing to tell
    }

    public override void UpdatePlayer()
    {
        base.UpdatePlayer();
        _editCharButton.Active = MasterManager.CanEditSelected;
        if (Selected is { } member)
            Stats.SetCharacter(member, visualFX: false);
    }

    public override void UpdateStash()
    {
        base.UpdateStash();
        _heading?.Update();
    }

    public override void FollowDrag(Item? item, Vector2 place)
    {
        base.FollowDrag(item, place);
        // Only food is previewed in the bars. Anything else, or no item at all, passes null and so
        // takes an earlier preview away.
        Stats.Bars.Foresee(IsFood(item) ? item : null);
    }

    // Who looks at a skill looks at the next one's in the same place.
    protected override void ChangePlayer(bool isNext)
    {
        // Read before the base class changes the member. While a thing or place is selected it is
        // -1, and no skill is chosen for the next member.
        var skill = SelectedType == SlotType.None ? Stats.SelectedSkill : -1;
        base.ChangePlayer(isNext);
        if (skill >= 0)
            Stats.SelectSkill(skill);
    }

    public void EditCharacter() => ScreenHelper.Instance.Trigger(PanelStates.ResetPlayer);

    public override void ChangeForm()
    {
        var skill = Stats.SelectedSkill;
        WindowForm.Change();
        // Here a missing choice becomes skill 0, so the narrow sheet is given a skill in any case.
        ScreenHelper.Instance.GetScreen<PlayerSheet>()?.Stats.SelectSkill(Math.Max(0, skill));
    }

    public override void Close()
    {
        HUD.UpdatePlayerHudVisibility();
        base.Close();
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            // Chooses a skill as part of the test, so it has to stand before the other cases.
            case var _ when Stats.SelectSkillByKey(evt):
                break;
            case InputEvents.Confirm when Stats.UpgradeSkillButton is { IsActiveInScene: true, IsEnabled: true } && IsOnSkill:
                Stats.UpgradeSkill();
                break;
            // The condition below belongs to the confirm key alone: Action2 uses the item wherever
            // the focus is, Confirm only on a slot.
            case InputEvents.Action2:
            case InputEvents.Confirm when ControllerSelector.Instance.CurrentSelection?.Find<StashItemDrag>() is not null:
                StashUseItem();
                break;
            // The key works without the button, so it has to ask for itself whether the member can
            // be edited.
            case InputEvents.Action3 when MasterManager.CanEditSelected:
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

    /// <summary>
    /// With nothing focused this is false, and the confirm key goes on to the cases below.
    /// </summary>
    private static bool IsOnSkill => ControllerSelector.Instance.CurrentSelection?.Find<SkillSlot>() is not null;

    private void AddEditButton()
    {
        // This button has no caption, so frame, hit box and picture are put together here, and the
        // hint tells what it does.
        _editCharButton.Object.Attach(Skin.Frame(ButtonLook.Brown, Skin.SquareButton.X, Skin.SquareButton.Y));
        _editCharButton.Object.Attach(new HitBox());
        _editCharButton.Add(new Sprite("pencil") { Depth = 1, Position = new(0, 1.5f), Scale = new(0.36f) }).Object.Rotation = 45;
        _editCharButton.Object.Attach(new Hint(static () => ("", Texts.Current.Get("PlayerSheet_Edit"))));
        _editCharButton.Position = new(-128, 98);
        _editCharButton.SetClickDelegate(nameof(EditCharacter), this);
        Root.Add(_editCharButton);
    }
}
