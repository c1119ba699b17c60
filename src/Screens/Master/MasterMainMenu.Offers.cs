/*
 * Builds the menu's buttons, the tip and the chair signs, and keeps the tip and signs in step with
 * the party. Wake must have called AddButtons and AddTip before the rest runs. EachFrame works
 * everything out anew from the party's state: IsTold decides on each sign, Tip picks a text key,
 * and ShowTip applies it. LateFrame then takes the tip away if a balloon has come to lie over it
 * in the same frame.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The buttons, and what points at the chairs.
public sealed partial class MasterMainMenu
{
    private const float TipSeconds = 0.25f;

    private const float TipWidth = 250;

    private static readonly Vector2 OverChair = new(0, 36);
    private static readonly Vector2 OverGrave = new(0, 63);
    private static readonly Vector2 OnTable = new(0, -48);
    private static readonly Vector2 BesideHim = new(176, 100); // the board stays free

    private readonly Sprite _tip = Skin.Frame(Skin.DarkPanel, TipWidth, 24);
    private readonly Label _tipText = new Line("Master_TapOnChair")
    {
        FontSize = Skin.ButtonText, MaxLines = 2, Size = new(TipWidth - 16, 16), Depth = 1,
    }.OnPicture();
    private readonly Dictionary<MasterOffer, MasterMenuButton> _buttons = [];
    private readonly List<TurnMarker> _chairSigns = []; // one for each chair

    /// <summary>Asks for company, or fetches somebody who waits in the tavern; tells how to raise the fallen.</summary>
    public override void EachFrame()
    {
        if (Clock.Current.Scale == 0)
            return;
        // OnAxisMovement holds movement back during a cut scene; one empty movement makes up for
        // it afterwards.
        if (_owesFocus && !Session.IsInCutScene)
        {
            _owesFocus = false;
            InputManager.Instance.SendEmptyAxisMovement();
        }

        if (LacksCompany && Party.Current.TavernPlayers.Count > 0 && !Session.IsInCutScene)
            ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        // The signs come before the tip, because Tip looks at which of them are active.
        for (var seat = 0; seat < _chairSigns.Count; seat++)
            PointAt(seat, IsTold(seat));
        ShowTip(Tip);
    }

    /// <summary>He may just have begun to say something else.</summary>
    public override void LateFrame()
    {
        if (_tip.Active && IsTalkedOver)
            ShowTip("");
    }

    // Two of his balloons would lie on each other.
    private bool IsTalkedOver => ChatBalloon.WordsInSight is { } words && words.Overlaps(Rect.Around(Object.ToScene(_tip.Position), _tip.Size));

    /// <summary>
    /// The first case that fits wins. The third is reached only while somebody stands, so an active
    /// sign there means a fallen member whose price the purse covers. It ends for good once a grave
    /// has been pressed, which puts the key among the save's limits.
    /// </summary>
    private string Tip => IsAlone ? "Master_TapOnChair"
        : Party.Current.PlayersAlive() == 0 ? "Master_TapOnGrave"
        : !MasterManager.KnowsGraves && _chairSigns.Exists(static sign => sign.Active) ? MasterManager.FirstGrave
        : "";

    /// <summary>
    /// Also false while there is no master or he isn't available, so neither the tavern nor the tip
    /// about chairs comes up then.
    /// </summary>
    private static bool LacksCompany => Party.Current.Players.Count < SmallestParty && MasterManager.Instance is { IsAvailable: true };

    private static bool IsAlone => LacksCompany && Party.Current.TavernPlayers.Count == 0;

    // The tip speaks of this chair.
    private static bool IsTold(int seat) => IsAlone ? Party.Current.IsFreeChair(seat)
        : CanHelpUp(seat) || (Party.Current.PlayersAlive() == 0 && Party.Current.Players[seat] is { IsDead: true });

    private void PointAt(int seat, bool isWanted)
    {
        // A seat without a chair gives null, and its sign stays hidden.
        var (sign, chair) = (_chairSigns[seat], Party.Current.Chairs.ElementAtOrDefault(seat));
        var isShown = isWanted && chair is { IsActiveInScene: true };
        if (sign.Active != isShown)
            sign.Active = isShown;
        // Worked out in every frame, so the sign follows a chair that moves. Over a grave it hangs
        // higher, at 63 instead of 36.
        if (isShown && chair is not null)
            sign.Position = Object.FromScene(chair.ScenePosition) + (Party.Current.IsFreeChair(seat) ? OverChair : OverGrave);
    }

    /// <summary>
    /// Activated looks each offer up by its key and throws if it has no button here. Outside the
    /// short row an offer also needs a place in Columns, or ColumnOf puts it past the end.
    /// </summary>
    private void AddButtons()
    {
        Button(MasterOffer.Quests, "Bubbles_Dm_Menu_Item_Quest", nameof(MasterManager.Quest));
        Button(MasterOffer.Dungeon, "Quest_Type_Dungeon", nameof(MasterManager.Dungeon));
        Button(MasterOffer.Battle, "Bubbles_Dm_Menu_Item_Fight", nameof(MasterManager.Battle));
        Button(MasterOffer.Map, "Bubbles_Dm_Menu_Item_Map", nameof(MasterManager.Map));
        Button(MasterOffer.Tavern, "Bubbles_Dm_Menu_Item_Tavern", nameof(MasterManager.Tavern));
        Button(MasterOffer.Crafting, "Bubbles_Dm_Menu_Item_Crafting", nameof(MasterManager.Crafting));
        Button(MasterOffer.Enchanter, "Bubbles_Dm_Menu_Item_Shop", nameof(MasterManager.Enchanter));
        Button(MasterOffer.Stash, "Bubbles_Dm_Menu_Item_Stash", nameof(MasterManager.Stash));
        Button(MasterOffer.Search, "Bubbles_Dm_Menu_Item_Investigate", nameof(MasterManager.Search));
        Button(MasterOffer.Inn, "Bubbles_Dm_Menu_Item_Rest", nameof(MasterManager.Inn));
        Button(MasterOffer.Rest, "Bubbles_Dm_Menu_Item_Rest", nameof(MasterManager.Rest));
        Button(MasterOffer.SecretEncounter, "Bubbles_Dm_Menu_Item_Encounter", nameof(MasterManager.SecretEncounter));
        Button(MasterOffer.WinterEvent, "Bubbles_Dm_Menu_Item_Winter", nameof(MasterManager.ChristmasEvent));

        void Button(MasterOffer offer, string caption, string method) => _buttons.Add(offer, Add(
            new MasterMenuButton(offer, caption, method) { Active = false }));
    }

    private void AddTip()
    {
        Add(_tip).Add(_tipText);
        _tip.Active = false;
        // The index in the list is the seat, which EachFrame and PointAt rely on.
        for (var seat = 0; seat < Constants.MaxPlayerCharacters; seat++)
            _chairSigns.Add(Add(new TurnMarker { Name = $"Chair sign {seat + 1}", Active = false }));
    }

    private void ShowTip(string key)
    {
        // Must be set first, since IsTalkedOver measures the tip where it now lies. It uses the
        // size and not the scale, so it also works while the tip is hidden.
        _tip.Position = _shown.Count > 0 ? BesideHim : OnTable;
        // It comes when the words that lie there are read.
        if (IsTalkedOver)
            key = "";
        // Nothing to do if the tip is already hidden, or already shows this key. Without this the
        // tween below would start again in every frame and the tip would never grow to full size.
        if (_tip.Active == key.Length > 0 && (key.Length == 0 || _tipText.Key == key))
            return;
        _tip.Active = key.Length > 0;
        // A tween still running from the last text would go on changing the scale that is reset
        // here.
        _tip.Object.StopTweens();
        _tip.Scale = Vector2.Zero;
        if (key.Length == 0)
            return;
        _tipText.Key = key;
        _tip.Object.ScaleTo(Vector2.One, TipSeconds, Ease.BounceOut);
    }
}
