/*
 * Decides which commands the game master's menu offers at the current place, and shows a tip when
 * the party is too small or has fallen. AddButtons fills _buttons with hidden buttons and must run
 * before Offer, which looks them up by name. An offer depends on the party's state, on what the
 * place has and mostly on whether the panel behind it is built. EachFrame works apart from that:
 * it opens the tavern or hands ShowTip a text key, empty for no tip.
 */
using System.Numerics;

namespace FiveChairs.Game;

// Which buttons there are, and when each is of use.
public sealed partial class MasterMainMenu
{
    private const float TipSeconds = 0.25f;

    private const float TipWidth = 250;

    private readonly Sprite _tip = Skin.Frame(Skin.DarkPanel, TipWidth, 24);
    private readonly Label _tipText = Skin.Text("Master_TapOnChair", Skin.ButtonText).OnPicture();
    private readonly Dictionary<string, MasterMenuButton> _buttons = [];

    /// <summary>Asks for company, or fetches somebody who waits in the tavern; tells how to raise a fallen party.</summary>
    public override void EachFrame()
    {
        // While the game clock stands still, neither the tavern opens nor the tip changes.
        if (Clock.Current.Scale == 0)
            return;
        var isAlone = Session.players.Count < SmallestParty && MasterManager.Instance is { IsAvailable: true };
        // The chair tip is kept for an empty tavern. If somebody waits there during a cutscene,
        // the tavern stays shut and the chair tip is left out as well.
        if (isAlone && Session.tavernPlayers.Count > 0 && !Session.IsInCutScene)
            ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        else
            ShowTip(isAlone && Session.tavernPlayers.Count == 0 ? "Master_TapOnChair" : _shown.Count == 0 && Session.PlayersAlive() == 0 ? "Master_TapOnGrave" : "");
    }

    private void AddButtons()
    {
        Button("Quests", "Bubbles_Dm_Menu_Item_Quest", nameof(MasterManager.Quest));
        Button("Dungeon", "Quest_Type_Dungeon", nameof(MasterManager.Dungeon));
        Button("Battle", "Bubbles_Dm_Menu_Item_Fight", nameof(MasterManager.Battle));
        Button("Map", "Bubbles_Dm_Menu_Item_Map", nameof(MasterManager.Map));
        Button("Tavern", "Bubbles_Dm_Menu_Item_Tavern", nameof(MasterManager.Tavern));
        Button("Crafting", "Bubbles_Dm_Menu_Item_Crafting", nameof(MasterManager.Crafting));
        Button("Enchanter", "Bubbles_Dm_Menu_Item_Shop", nameof(MasterManager.Enchanter));
        Button("Stash", "Bubbles_Dm_Menu_Item_Stash", nameof(MasterManager.Stash));
        Button("Search", "Bubbles_Dm_Menu_Item_Investigate", nameof(MasterManager.Search));
        Button("Inn", "Bubbles_Dm_Menu_Item_Rest", nameof(MasterManager.Inn));
        Button("Rest", "Bubbles_Dm_Menu_Item_Rest", nameof(MasterManager.Rest));
        Button("SecretEncounter", "Bubbles_Dm_Menu_Item_Encounter", nameof(MasterManager.SecretEncounter));

        // The name is the key that Offer asks for, and the dictionary throws if one is added
        // twice.
        void Button(string name, string caption, string method) => _buttons.Add(name, Add(
            new MasterMenuButton($"Button-{name}", caption, $"master_{name.ToLowerInvariant()}", method) { Active = false }));
    }

    private void AddTip()
    {
        _tip.Position = new(0, 8);
        (_tipText.Size, _tipText.Fit, _tipText.Depth) = (new(TipWidth - 16, 16), TextFit.Shrink, 1);
        // The text hangs on the plate, so it grows and vanishes with it.
        Add(_tip).Add(_tipText);
        _tip.Active = false;
    }

    private void Offer(bool inSecretEncounter)
    {
        // Without a place nothing is decided, and the buttons stay as they were.
        if (Session.placeGO is not { } place)
            return;
        var alive = Session.PlayersAlive() > 0;
        var here = place.elements;
        // Here only these two buttons are decided; the calls below, which depend on the place, are
        // skipped.
        if (inSecretEncounter)
        {
            Show("SecretEncounter", alive);
            Show("Rest", alive && IsBuilt("Panel-Rest"));
            return;
        }

        var isNew = !Session.isInitialQuestCompleted();
        // Before the initial quest is done the button appears even if the place has no quest on
        // offer, and it carries the hint.
        Show("Quests", alive && IsBuilt("Panel-QuestCreate") && (isNew || Session.CurrentQuest is not null || place.GetQuests().Any()), isNew);
        Show("Dungeon", alive && IsBuilt("Panel-Dungeon") && place.IsDungeon);
        Show("Battle", alive && here.canBattle);
        // A beaten party can always leave home again.
        var isHome = place.Name == Session.currentCampaign?.initialPlace && Session.CurrentQuest is null && !isNew;
        // With nobody alive, no quest running and the initial quest done, the initial place still
        // gives isHome = true, so the map is offered. Anywhere else the same party gets none.
        Show("Map", IsBuilt("Panel-Map") && (isHome || (alive && here.canTravel)));
        Show("Tavern", alive && IsBuilt("Panel-Tavern") && (here.haveTavern || (GameManager.NewGamePlusRound > 0 && place.Name == GameLibrary.FallbackPlace)));
        Show("Crafting", alive && IsBuilt("Panel-Crafting") && here.haveCrafting);
        Show("Enchanter", alive && IsBuilt("Panel-MallScreen") && (here.haveEnchanter || here.haveMobileShop));
        Show("Stash", alive && IsBuilt("Panel-NewShop") && here.haveInn);
        Show("Search", alive && IsBuilt("Panel-Search") && here.canSearch);
        // A place with an inn decides the Inn button, any other the Rest button; the call leaves
        // the other one alone.
        Show(here.haveInn ? "Inn" : "Rest", alive && IsBuilt("Panel-Rest") && (here.canRest || (place.IsDungeon && CanCamp())));
    }

    private void Show(string name, bool when, bool hint = false) => Show(_buttons[name], when, hint);

    // Nobody is sent to an empty window.
    private static bool IsBuilt(string panel) => ScreenHelper.Instance.GetScreen<PlainScreen>(panel) is null;

    /// <summary>
    /// Either the buff or a single member who can camp is enough for the whole party.
    /// </summary>
    private static bool CanCamp() => TimedGlobalBuffs.GetBuff(GlobalBuffType.DungeonCamping, ignoreTime: true) is not null
        || Session.players.Values.Any(static member => member.CanCampInDungeon);

    private void ShowTip(string key)
    {
        // EachFrame calls this every frame, so it acts only when the tip has to appear or go.
        // Otherwise the growth would start again from zero each frame.
        if (_tip.Active == key.Length > 0)
            return;
        _tip.Active = key.Length > 0;
        // A growth that is still running would overwrite the zero scale set next.
        _tip.Object.StopTweens();
        _tip.Scale = Vector2.Zero;
        if (key.Length == 0)
            return;
        _tipText.Key = key;
        _tip.Object.ScaleTo(Vector2.One, TipSeconds, Ease.BounceOut);
    }
}
