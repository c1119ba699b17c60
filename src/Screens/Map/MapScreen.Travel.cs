using System.Numerics;

namespace FiveChairs.Screens;

// The journey, hop by hop.
public sealed partial class MapScreen
{
    private const float HopSeconds = 4;
    private const float DieSeconds = 0.9f;
    private const float DieVisibleSeconds = 1.9f;
    private const float OldPlaceTalk = 0.3f;
    private const float AttackSeconds = 1.5f;
    private const float SignRoom = 34;

    // Where the card was: the way stays in sight.
    private static readonly Vector2 DiePlace = new(CardX, 48);
    private static readonly Vector2 OddsPlace = new(CardX, -42);

    public static readonly Colour Bad = Colour.Hex("FF8A78");
    public static readonly Colour Safe = Colour.Hex("A9F0EC");
    public static readonly Colour Free = Colour.Hex("FFE384");
    private static readonly Colour Special = Colour.Hex("F7B3FF");

    private bool _travelling;
    private bool _isStopChosen;
    private bool _stop;
    private bool _walks;
    private string _secretEncounter = "";
    private Sprite? _rider;
    private TravelOdds? _odds;
    private Vector2[] _way = [];
    private MediaLibrary.ActionWrapper? _stopSound;

    private bool HasToWalk => RouteFinder.HasToWalk(_route);

    /// <summary>Sets out for the chosen place.</summary>
    public void StartTravel()
    {
        if (_travelling || !_route.IsWay || IsClosed(PlaceSelected))
            return;
        if (Purse.Current.CanAfford(_route.Price) || HasToWalk)
            Run(Travel());
        else
            Helper.ShowGetMoreGoldQuestion(Texts.Current.Get("Map_OutOfGold"));
    }

    /// <summary>The party rests at the next place.</summary>
    public void Stop()
    {
        _stop = true;
        _stopBtn.Active = false;
    }

    // By a direction key; only then the confirm key stops.
    private void ChooseStop(bool isChosen)
    {
        _isStopChosen = isChosen;
        _stopBtn.ControllerHighlight(isChosen);
    }

    private IEnumerator<Wait> Travel()
    {
        ChooseStop(false);
        (_travelling, _stop, _walks) = (true, false, HasToWalk);
        Screens.Trigger(PanelStates.TravelMode);
        ControllerSelector.Instance.Close(true);
        ShowControls(travelling: true);
        var path = _route.Path;
        var isNew = false;
        for (var i = 0; i < path.Count; i++)
        {
            var hop = path[i];
            isNew = Journey.Current.IsPlaceNew(hop.To.Name);
            var isLast = i == path.Count - 1;
            if (isLast)
                _stopBtn.Active = false;
            var goesOn = false;
            yield return Wait.For(Hop(hop, isLast, () => goesOn = true));
            if (!goesOn)
                yield break;
            if (_stop)
                break;
        }

        ChatManager.Instance?.RandomChat(isNew ? ChatCategory.NewPlace : ChatCategory.OldPlace, isNew ? 1 : OldPlaceTalk);
        Close();
    }

    /// <param name="goesOn">Called unless something ends the journey here.</param>
    private IEnumerator<Wait> Hop(TravelPath hop, bool isLast, Action goesOn)
    {
        var middle = (hop.From.Position + hop.To.Position) / 2;
        var start = Clock.Current.Game;
        var quest = QuestBook.Current.CurrentQuest;
        BeginHop(hop, middle);

        var result = TravelResult.Null;
        _secretEncounter = "";
        if (TravelRoll.ShouldRoll(quest, hop.To) && Screens.GetScreen<RollPartyDicesScreen>(RollPartyDicesScreen.PanelName) is { } dice)
        {
            var ambushUpTo = TravelRoll.AmbushUpTo(hop.To);
            _odds = _frame.Add(new TravelOdds(value => TravelRoll.GetTravelResultFromDieNumber(value, ambushUpTo, hop.TravelMethod, out _)) { Position = OddsPlace });
            yield return Wait.For(dice.RollSingleDie(ambushUpTo + 1, Party.Current.GetBonusToTravelRoll(), DieSeconds, DieVisibleSeconds, value =>
                {
                    result = TravelRoll.GetTravelResultFromDieNumber(value, ambushUpTo, hop.TravelMethod, out _secretEncounter);
                    _odds.Light(value);
                },
                DiePlace));
        }

        var isHunted = TravelRoll.IsHunted(quest);
        if (isHunted)
            result = TravelResult.Ambush;
        var price = _walks ? 0 : RouteFinder.GetHopPrice(hop);
        if (result == TravelResult.SpecialSuccess)
            yield return Wait.For(BeLucky(middle, () => price = 0));
        else
            Show(result, middle);

        Pay(hop, price);
        if (quest?.Name == "C1MQ02_Slay" && hop.To.Name == "Place_Meadows")
            StatsCenter.StartProcess("travelled_meadows");
        if (result != TravelResult.SpecialFail)
            Journey.Current.ChangePlace(hop.To.Name, result != TravelResult.Ambush, false);
        yield return Wait.Seconds((HopSeconds / 2) - (float)(Clock.Current.Game - start));
        yield return Wait.For(EndHop(hop, result, (float)(Clock.Current.Game - start)));
        Decide(hop, result, isHunted, isLast, middle, goesOn);
    }

    private void BeginHop(TravelPath hop, Vector2 middle)
    {
        _way = [.. Enumerable.Range(0, 9).Select(i => Vector2.Lerp(hop.From.Position, hop.To.Position, i / 8f))];
        _card.Show(hop.To);
        if (_markers.GetValueOrDefault(hop.To.Name) is { } goal)
            MoveRing(goal);
        foreach (var marker in _markers.Values)
            marker.IsParty = false; // it rides
        _scrollView.SpringTo(FocusPoint(middle), SpringStrength);
        var picture = hop.TravelMethod switch
        {
            TravelMethod.ByAir => "map-airdocks",
            TravelMethod.ByTeleport => "map_teleport",
            _ when _walks => "item-boots",
            _ => SaveManager.Current?.CampaignSave?.CurrentMount == Mounts.Reindeer ? "mount_icon_reindeer" : "mount_icon_horse",
        };
        _rider = _nest.Add(new Sprite(picture, new Vector2(34)) { Name = "Rider", Depth = RiderDepth, FlipX = hop.From.Position.X < hop.To.Position.X });
        Ride(_rider, hop.From.Position, hop.To.Position, HopSeconds, hop.TravelMethod);
        _stopSound = MediaLibrary.PlayAudioUntilStopped(GetTravelAudioEffectName(hop.TravelMethod, _walks), fadeMusic: true);
    }

    // A mount trots, a balloon sways.
    private static void Ride(Sprite rider, Vector2 from, Vector2 to, float seconds, TravelMethod method)
    {
        const float height = 8;
        var (steps, step) = method == TravelMethod.ByRoad ? (seconds * 3, 3f) : (seconds / 2, 2f);
        Scene.Current.Tweens.Start(rider.Object, seconds, share =>
            rider.Position = Vector2.Lerp(from, to, share) + new Vector2(0, height + (step * MathF.Abs(MathF.Sin(share * steps * MathF.PI)))));
    }

    private static string GetTravelAudioEffectName(TravelMethod method, bool walks) => method switch
    {
        TravelMethod.ByTeleport => "travel-teleport-loop",
        TravelMethod.ByAir => "travel-flying-loop",
        _ => walks ? "travel-foot-loop" : "travel-horse-loop",
    };

    private void Show(TravelResult result, Vector2 middle)
    {
        switch (result)
        {
            case TravelResult.SpecialFail:
                Float("TravelResult_GotLost", middle, Bad);
                break;
            case TravelResult.Ambush:
                var alert = _nest.Add(new Sprite("search_icon_ambush", new Vector2(34)) { Name = "Alert", Depth = RiderDepth + 1, Position = middle - new Vector2(0, 12) });
                alert.Object.PunchScale(new(0.5f), 0.6f);
                this.DelayedAction(alert.Destroy, HopSeconds / 2);
                MediaLibrary.PlayAudio("ambush");
                break;
            case TravelResult.Success:
                Float("TravelResult_SafeTravel", middle, Safe);
                break;
        }
    }

    // Where it hides neither a place nor the rider.
    private void Float(string key, Vector2 middle, Colour colour)
    {
        var land = _scrollView.Content.Position;
        var view = FreeView with { Left = FreeView.Left - land.X, Bottom = FreeView.Bottom - land.Y };
        _nest.Add(new MapNews(Texts.Current.Get(key), colour)).PlaceNear(middle, view,
            [.. _markers.Values.Select(static marker => marker.Position).Concat(_way).Select(static place => Rect.Around(place, new(SignRoom)))]);
    }

    private IEnumerator<Wait> BeLucky(Vector2 middle, Action ridesFree)
    {
        const int item = 3;
        var luck = Dice.Rules.Next(2, Party.Current.GetIncreasedSecretEncounterChance() + 5);
        if (luck == item)
        {
            Float("TravelResult_FoundItem", middle, Special);
            yield return Wait.For(FindItem());
            yield break;
        }

        _secretEncounter = luck > item ? QuestBook.Current.GetRandomSecretEncounter(SecretEncounterTriggerType.TriggerFromRoll20) : "";
        Float(_secretEncounter.Length > 0 ? "TravelResult_Secret" : "TravelResult_FreeTravel", middle, _secretEncounter.Length > 0 ? Special : Free);
        if (_secretEncounter.Length == 0)
            ridesFree();
    }

    private static IEnumerator<Wait> FindItem()
    {
        if (Drops.Current.GetRandomRewardItem(DropType.All, Party.Current.LevelAvg, includeUnique: false) is not { } item)
            yield break;
        // First the thing, then the news of it: nothing is lost when the game ends meanwhile.
        var toStash = Bag.Current.CanAddItemToInventory(item) ? "" : "\n" + Texts.Current.Get("Inventory_Full_SentToStash_Text");
        Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true);
        StatsCenter.PartyGainedNewItem(item, 1);
        StatsCenter.PartyGainedItem(item, "travel", 1);
        yield return Wait.For(PopupAlert.Show(new()
        {
            Title = Texts.Current.Get("TravelResult_FoundItem_DialogTitle"),
            Message = $"{Texts.Current.Get("TravelResult_FoundItem_DialogMsg")}\n[3D6F5C]{item.ItemName(1)}[-]{toStash}",
            ItemSpriteName = item.SpriteName,
        }).Result);
    }

    private static void Pay(TravelPath hop, int price)
    {
        if (price > 0 && Purse.Current.SpendGold(price))
            StatsCenter.PartyUsedGold(new(price, "travel", GetTravelInfo(hop), 1));
    }

    private static string GetTravelInfo(TravelPath hop) => $"{hop.From.Name} - {hop.To.Name}".Replace("Place_", "", StringComparison.Ordinal);

    private IEnumerator<Wait> EndHop(TravelPath hop, TravelResult result, float spent)
    {
        if (result is not (TravelResult.SpecialFail or TravelResult.Ambush) && _rider is { } rider)
        {
            const float rush = 0.25f;
            rider.Object.StopTweens();
            yield return rider.Object.MoveTo(hop.To.Position + new Vector2(0, 8), Math.Max(0, HopSeconds - spent) * rush, Ease.Linear);
        }

        StopRider();
        if (_markers.GetValueOrDefault(Journey.Current.Place) is { } here)
            here.IsParty = true;
        StatsCenter.TravelledRoute();
    }

    private void StopRider()
    {
        _rider?.Destroy();
        _rider = null;
        _odds?.Destroy();
        _odds = null;
        _stopSound?.Action();
        _stopSound = null;
    }

    private void Decide(TravelPath hop, TravelResult result, bool isHunted, bool isLast, Vector2 middle, Action goesOn)
    {
        if (_secretEncounter.Length > 0)
        {
            QuestBook.Current.CreateSecretEncounter(_secretEncounter);
            Screens.Trigger(PanelStates.SecretEncounter);
            return;
        }

        Journey.Current.IncreaseCampaignDuration(1);
        if (result == TravelResult.Ambush && !isHunted)
        {
            Float("TravelResult_Ambush", middle, Bad);
            if (BattleManager.Instance is { } battle)
                battle.Run(Ambush(battle, hop.To, isLast));
            Run(LeaveTheRestToOthers(AttackSeconds));
        }
        else if (QuestBook.Current.CurrentQuest is { } quest && (isLast ? quest.ArrivingAt(hop.To.Name) : quest.PlaceHasBattle(hop.To.Name)))
        {
            Run(LeaveTheRestToOthers(isHunted ? AttackSeconds : 0));
        }
        else
        {
            goesOn();
        }
    }

    // The journey ends at the next place, whoever wins; who wanted to go further learns where that is.
    private static IEnumerator<Wait> Ambush(BattleManager battle, Place here, bool isLast)
    {
        yield return Wait.For(battle.RandomEncounter(here.Name, Dice.Rules.Next(1, 6) / 10f));
        if (isLast || battle.Outcome != BattleOutcome.Won || Journey.Current.Place != here.Name)
            yield break;
        SceneSubPanels.Instance?.ShowPlaceName(here.PlaceName);
        ChatManager.Instance?.Remark(new() { Key = "Map_Halfway", Sheet = Texts.DefaultSheet });
    }

    // A fight closes the map when it begins. Where there is none, the way ends here.
    private IEnumerator<Wait> LeaveTheRestToOthers(float seconds)
    {
        yield return Wait.Seconds(seconds);
        yield return Wait.Until(static () => Screens.CurrentPanelState != PanelStates.Popup);
        Close();
    }
}
