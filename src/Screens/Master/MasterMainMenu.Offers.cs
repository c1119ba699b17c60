using System.Numerics;

namespace FiveChairs.Screens;

// The buttons, and what points at the chairs.
public sealed partial class MasterMainMenu
{
    private const float TipSeconds = 0.25f;

    private const float TipWidth = 250;

    private static readonly Vector2 OverChair = new(0, 36);
    private static readonly Vector2 OverGrave = new(0, 63);
    private static readonly Vector2 PriceOverGrave = new(0, 72);
    private static readonly Vector2 OverPrice = new(0, 81);
    private static readonly Vector2 OnTable = new(0, -48);
    private static readonly Vector2 BesideHim = new(176, 100); // the board stays free

    private readonly Sprite _tip = Skin.Frame(Skin.DarkPanel, TipWidth, 24);
    private readonly Label _tipText = new Line("Master_TapOnChair") { FontSize = Skin.ButtonText, MaxLines = 2, Size = new(TipWidth - 16, 16), Depth = 1 }.OnPicture();
    private readonly Dictionary<MasterOffer, MasterMenuButton> _buttons = [];
    private readonly List<TurnMarker> _chairSigns = []; // one for each chair
    private readonly List<GravePrice> _prices = []; // the same
    private readonly Dictionary<PlayerCharacter, ((int Gold, string Place, int Level) At, int Price)> _pricesOfLife = [];

    /// <summary>Asks for company, or fetches somebody who waits in the tavern; tells how to raise the fallen.</summary>
    public override void EachFrame()
    {
        if (Clock.Current.Scale == 0)
            return;
        if (_owesFocus && !Session.IsInCutScene)
        {
            _owesFocus = false;
            InputManager.Instance.SendEmptyAxisMovement();
        }

        var isAlone = Party.Current.Players.Count < SmallestParty && MasterManager.Instance is { IsAvailable: true };
        if (isAlone && Party.Current.TavernPlayers.Count > 0 && !Session.IsInCutScene)
            ScreenHelper.Instance.Trigger(PanelStates.Tavern);
        var isFriendMissing = isAlone && Party.Current.TavernPlayers.Count == 0;
        var isInvited = isFriendMissing || (!isAlone && (_menu is { IsFriendFirst: true } || Recruiting.IsInvited));
        var canRaise = false;
        NamePrices(!isAlone && !Session.IsInCutScene);
        for (var seat = 0; seat < _chairSigns.Count; seat++)
        {
            var isRaised = !isAlone && CanRaise(seat);
            canRaise |= isRaised;
            PointAt(seat, isRaised || (isInvited && Party.Current.IsFreeChair(seat)));
        }

        if (!isAlone || isFriendMissing || Session.IsInCutScene)
            ShowTip(isFriendMissing ? "Master_TapOnChair" : canRaise || (_shown.Count == 0 && Party.Current.PlayersAlive() == 0) ? "Master_TapOnGrave" : _shown.Count > 0 && _menu is { Advice: var advice } ? advice : "");
    }

    /// <summary>He may just have begun to say something else.</summary>
    public override void LateFrame()
    {
        if (_tip.Active && IsTalkedOver)
            ShowTip("");
    }

    // Two of his balloons would lie on each other.
    private bool IsTalkedOver => ChatBalloon.WordsInSight is { } words && words.Overlaps(Rect.Around(Object.ToScene(_tip.Position), _tip.Size));

    private bool CanRaise(int seat) => Party.Current.Players[seat] is { IsDead: true, IsFeared: false } member
        && (Purse.Current.CanAfford(PriceOf(member)) || Revival.WakingItem is not null || Revival.IsForListening);

    // Over each stone what its owner's return costs; beginners get up for nothing, and so does who is fed from the bag.
    private void NamePrices(bool isWanted)
    {
        isWanted = isWanted && Revival.WakingItem is null;
        for (var seat = 0; seat < _prices.Count; seat++)
        {
            var plate = _prices[seat];
            var (cost, chair) = (isWanted ? PriceOf(Party.Current.Players[seat]) : 0, Party.Current.Chairs.ElementAtOrDefault(seat));
            if (plate.Active != cost > 0)
                plate.Active = cost > 0;
            if (cost == 0 || chair is null)
                continue;
            plate.Position = Object.FromScene(chair.ScenePosition) + PriceOverGrave;
            plate.Show(cost, Purse.Current.CanAfford(cost));
        }
    }

    // Asked in each frame, while looking through a shop takes its time.
    private int PriceOf(PlayerCharacter? member)
    {
        if (member is not { IsDead: true, IsFeared: false })
            return 0;
        var now = (SaveManager.Shared?.Gold ?? 0, Journey.Current.Place, member.Level);
        if (!_pricesOfLife.TryGetValue(member, out var known) || known.At != now)
            _pricesOfLife[member] = known = (now, new Revival(member).Price);
        return known.Price;
    }

    private void PointAt(int seat, bool isWanted)
    {
        var (sign, chair) = (_chairSigns[seat], Party.Current.Chairs.ElementAtOrDefault(seat));
        var isShown = isWanted && chair is { IsActiveInScene: true };
        if (sign.Active != isShown)
            sign.Active = isShown;
        if (isShown && chair is not null)
            sign.Position = Object.FromScene(chair.ScenePosition) + (Party.Current.IsFreeChair(seat) ? OverChair : _prices[seat].Active ? OverPrice : OverGrave);
    }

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
        for (var seat = 0; seat < Constants.MaxPlayerCharacters; seat++)
        {
            _chairSigns.Add(Add(new TurnMarker { Name = $"Chair sign {seat + 1}", Active = false }));
            _prices.Add(Add(new GravePrice { Name = $"Price {seat + 1}", Active = false }));
        }
    }

    private void ShowTip(string key)
    {
        _tip.Position = _shown.Count > 0 ? BesideHim : OnTable;
        // It comes when the words that lie there are read.
        if (IsTalkedOver)
            key = "";
        if (_tip.Active == key.Length > 0 && (key.Length == 0 || _tipText.Key == key))
            return;
        _tip.Active = key.Length > 0;
        _tip.Object.StopTweens();
        _tip.Scale = Vector2.Zero;
        if (key.Length == 0)
            return;
        _tipText.Key = key;
        _tip.Object.ScaleTo(Vector2.One, TipSeconds, Ease.BounceOut);
    }
}
