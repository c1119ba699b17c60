/*
 * Sets up a new save with five seated members and three tavern guests, then opens the party's
 * screens on it, one method for each scene. Scenes prepare party, bag or purse at once, while Open
 * only triggers the panels after a delay. What acts on an opened screen is delayed further still,
 * since nothing here waits for a screen to report that it is ready. Session, party, bag and purse
 * are shared, so the order of the calls within a scene matters.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The party's screens, for <c>play --scene</c>.</summary>
internal static class PartySetups
{
    /// <summary>
    /// Seated members and tavern guests alike get this level.
    /// </summary>
    private const int Level = 7;
    /// <summary>
    /// The step of the delays: panels are triggered after one, a skill is chosen after two, and
    /// what needs that choice follows after three.
    /// </summary>
    private const float Settled = 0.4f;

    /// <summary>
    /// The place in the table is the chair, 0 to 4, so a scene that opens chair 3 shows the mage
    /// and one that opens chair 2 the knight.
    /// </summary>
    private static readonly (string Person, string Class, string Race)[] Table =
    [
        ("Player-Rocker", "Class-Barbarian", "Race-Dwarf"), ("Player-Goth", "Class-Cleric", "Race-Elf"), ("Player-Jock", "Class-Knight", "Race-Human"),
        ("Player-Bookworm", "Class-Mage", "Race-Elf"), ("Player-Surfer", "Class-Hunter", "Race-Deepling"),
    ];

    /// <summary>
    /// These have no chair; they are added to the tavern in this order.
    /// </summary>
    private static readonly (string Person, string Class, string Race)[] Guests =
    [
        ("Player-Exchangestudent", "Class-Ninja", "Race-Human"), ("Player-Richkid", "Class-Paladin", "Race-Human"),
        ("Player-Cheerleader", "Class-Druid", "Race-Elf"),
    ];

    private static GameManager Session => GameManager.Instance;

    [Setup("sheet")]
    private static void ShowSheet()
    {
        // The sheet chooses a skill itself when it is activated. The choice of skill 3 comes at
        // 0.8, after the panel's trigger at 0.4, and so replaces that one.
        Open(chair: 3, PanelStates.CharacterSheet);
        Session.DelayedAction(static () => ScreenHelper.Instance.GetScreen<PlayerSheet>()?.Stats.SelectSkill(3), 2 * Settled);
    }

    [Setup("sheet-improve")]
    private static void ShowQuestion()
    {
        // The question is about the chosen skill, so it comes at 1.2, after the choice at 0.8.
        ShowSheet();
        Session.DelayedAction(static () => ScreenHelper.Instance.GetScreen<PlayerSheet>()?.Stats.UpgradeSkill(), 3 * Settled);
    }

    [Setup("sheet-wide")]
    private static void ShowWideSheet()
    {
        // Seated here and not left to Open, because the bag is filled in between. Open then finds
        // a party and doesn't start another save.
        SeatParty();
        BagSetups.Fill();
        Open(chair: 3, PanelStates.PlayerSheetWide);
    }

    [Setup("sheet-wide-skill")]
    private static void ShowWideSkill()
    {
        ShowWideSheet();
        Session.DelayedAction(static () => ScreenHelper.Instance.GetScreen<PlayerSheetWide>()?.Stats.SelectSkill(2), 2 * Settled);
    }

    /// <summary>Somebody has three hands, and one thing in them.</summary>
    [Setup("sheet-wide-large")]
    private static void ShowLarge()
    {
        SeatParty();
        BagSetups.Fill();
        // Without the sword in the library the sheet opens all the same, with the weapons the
        // member had.
        if (Party.Current.Players[2] is { } member && GameLibrary.Instance.FindItem("Three-Handed Sword") is { } sword)
        {
            // Cleared first, so that the sword is the only weapon held.
            member.Equipment.Weapons.Clear();
            member.Equipment.EquipItem(sword, 0, load: false, fromInventory: false);
        }

        Open(chair: 2, PanelStates.PlayerSheetWide);
    }

    /// <summary>Somebody hungry is offered a carrot.</summary>
    [Setup("sheet-wide-food")]
    private static void ShowFood()
    {
        ShowWideSheet();
        Session.DelayedAction(
            static () =>
            {
                // The carrot must be among the things BagSetups.Fill put in the bag, for its index
                // there picks the slot to press on.
                if (ScreenHelper.Instance.GetScreen<PlayerSheetWide>() is not { } sheet || GameLibrary.Instance.FindItem("Carrot") is not { } carrot)
                    return;
                var devices = Devices.Current;
                devices.MovePointer(sheet.Inventory.InventorySlots[sheet.Inventory.GetItemIndex(carrot)].Object.ScenePosition);
                // The button isn't released in this scene, so the carrot stays held over the
                // figure and the bars show what it would bring.
                devices.PushPointer(PointerButton.Left, true);
                Session.DelayedAction(() => devices.MovePointer(sheet.Object.FindNamed("Figure")!.ScenePosition + new Vector2(50, -25)), 0.1f); // it has one
                Session.DelayedAction(() => devices.MovePointer(sheet.Object.FindNamed("Figure")!.ScenePosition + new Vector2(48, -25)), 0.2f); // the same
            },
            2 * Settled);
    }

    /// <summary>
    /// Chair 6 lies beyond the five that SeatParty fills. The tavern is triggered before the sheet,
    /// so the sheet comes up over it.
    /// </summary>
    [Setup("sheet-guest")]
    private static void ShowGuest() => Open(chair: 6, PanelStates.Tavern, PanelStates.CharacterSheet);

    /// <summary>The second member suffers from a lot.</summary>
    [Setup("sheet-battle")]
    private static void ShowSheetInBattle()
    {
        // Open is passed by, so the party is the one of the battle scene; the sheet is triggered
        // at 6, with the fight under way.
        Setups.Open("battle-heal");
        Session.DelayedAction(static () =>
        {
            MasterManager.Instance?.LastSelectedChair = 0;
            ScreenHelper.Instance.Trigger(PanelStates.CharacterSheet);
        }, 6f);
    }

    /// <summary>Somebody has a bag of things to eat, drink and throw.</summary>
    [Setup("use-item")]
    private static void ShowUseItem()
    {
        // Only the panel is delayed, the seating isn't. The bag is therefore filled before the
        // sheet is activated and decides whether its button for using items is enabled.
        ShowSheet();
        foreach (var item in GameLibrary.Instance.Items.Where(static item => item.ItemType == ItemType.Usable).Take(9))
            Bag.Current.AddItemToInventory(item, 2);
        Session.DelayedAction(static () => ScreenHelper.Instance.GetScreen<PlayerSheet>()?.UseItem(), 3 * Settled);
    }

    [Setup("creation")]
    private static void ShowCreation()
    {
        SeatParty();
        // The member is destroyed while the chair still leads to it; then the entry goes, which
        // leaves chair 2 free for the new one.
        Party.Current.Players[2]?.Destroy();
        Party.Current.Players.Remove(2);
        Open(chair: 2, PanelStates.CreateCharacter);
    }

    [Setup("creation-question")]
    private static void ShowCreationQuestion()
    {
        ShowCreation();
        Purse.Current.GainGold(17000); // a little is left
        Session.DelayedAction(static () => ScreenHelper.Instance.GetScreen<NewPlayerScreen>()?.AddSelectedPlayer(), 2 * Settled);
    }

    [Setup("creation-list")]
    private static void ShowCreationList()
    {
        ShowCreation();
        Session.DelayedAction(static () => ScreenHelper.Instance.GetScreen<NewPlayerScreen>()?.ToggleClassMenu(), 2 * Settled);
    }

    [Setup("change")]
    private static void ShowChange() => Open(chair: 6, PanelStates.Tavern, PanelStates.CharacterSheet, PanelStates.ResetPlayer);

    [Setup("tavern")]
    private static void ShowTavern()
    {
        SeatParty();
        Party.Current.RemoveCharacterFromGroup(2, 1);
        Open(chair: 0, PanelStates.Tavern);
    }

    /// <summary>
    /// Seats a party only when there is none, so that a scene can prepare its own first. The
    /// screens are triggered in the order given, within one delayed step.
    /// </summary>
    private static void Open(int chair, params PanelStates[] screens)
    {
        if (Party.Current.Players.Count == 0)
            SeatParty();
        Session.DelayedAction(() =>
        {
            // Set before the triggers, because a sheet reads the selected member when it is
            // activated.
            MasterManager.Instance?.LastSelectedChair = chair;
            foreach (var screen in screens)
                ScreenHelper.Instance.Trigger(screen);
        }, Settled);
    }

    /// <summary>Five at the table, who have points to spend, and three in the tavern.</summary>
    private static void SeatParty()
    {
        // The save comes first, as the campaign's progress below is entered into it.
        SaveManager.Instance.CreateNewSave(0);
        Session.CurrentCampaign = GameLibrary.Instance.Campaigns.FirstOrDefault();
        if (SaveManager.Current?.CampaignSave is { } campaign)
        {
            campaign.InitialQuestCompleted = true;
            // Without a campaign an empty name is entered.
            campaign.CompletedQuests.AddOnce(Session.CurrentCampaign?.PartyUnlockQuest ?? "");
        }

        ScreenHelper.Instance.Trigger(PanelStates.Background);
        Journey.Current.ChangePlace("Place_BigTown");
        for (var chair = 0; chair < Table.Length; chair++)
        {
            // A member who can't be made leaves the chair empty, and the others are still seated.
            if (Party.Current.CreateNewPlayer(Table[chair].Person, Table[chair].Class, Table[chair].Race, chair) is not { } member)
                continue;
            (member.Level, member.Experience) = (Level, 700);
            // One step for each of the first four skills. The result isn't looked at, so a skill
            // that can't be improved stays as it is.
            foreach (var skill in member.Skills.Take(4))
                member.UpgradeSkill(skill);
            // Multiplied before it is divided, in whole numbers: of 57 health 51 are left, while 9
            // / 10 alone would be 0.
            member.SetHealth(member.MaxHP * 9 / 10, instant: true);
        }

        SaveManager.Shared?.Gold = 1240;
        var library = GameLibrary.Instance;
        foreach (var (person, type, race) in Guests)
        {
            // A guest whose person, class or race isn't in the library is left out. The count is
            // read anew for each, so everyone goes behind those already there.
            if (library.GetPlayerByName(person) is { } template && library.FindClass(type) is { } ofClass && library.GetRaceByName(race) is { } ofRace)
                Party.Current.CreateResetNewPlayer(template, ofClass, ofRace, [], Party.Current.TavernPlayers.Count, Level, experience: 0);
        }
    }
}
