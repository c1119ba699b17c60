namespace FiveChairs.Screens;

// The merchant pays for a whole journey, if somebody listens to him first.
public sealed partial class MapScreen
{
    private const float BesideOffer = 11; // the other button makes room

    private int _secondsToReset = -1;

    private static ViewLimits? TravelLimits => AdManager.Current?.Policy.Limits.GetValueOrDefault(AdPlacementIds.Travel);

    /// <summary>Once a day's talks are used up, the next are waited for.</summary>
    public override void EachFrame()
    {
        if (!_adTravelButton.Active || TravelLimits is not { RemainingViews: 0 } limits || (int)limits.TimeToReset.TotalSeconds == _secondsToReset)
            return;
        _secondsToReset = (int)limits.TimeToReset.TotalSeconds;
        UpdateAdButton();
    }

    public void ListenForTravel() => _ = TravelForTalk();

    private async Task TravelForTalk()
    {
        var goal = PlaceSelected;
        if (AdManager.Current is not { } ads)
            return;
        var talk = await ads.Show(AdPlacementIds.Travel, SpecialAdRewards.FreeTravel);
        if (!talk.IsCompleted || SaveManager.Campaign is null)
            return;
        Fare.Treat(goal);
        UpdateTravelButton();
        if (IsActiveInScene && PlaceSelected == goal)
            StartTravel();
    }

    private void UpdateAdButton()
    {
        var isOffered = AdManager.Offers(AdPlacementIds.Travel, SpecialAdRewards.FreeTravel);
        var isSpent = !isOffered && TravelLimits is { RemainingViews: 0 };
        // There has to be something to pay, and nobody who waits for the party on the way: not even he can help that.
        var canPay = _route is { IsWay: true, Price: > 0 } && !Fare.IsTreated(_route) && !IsClosed(PlaceSelected)
            && !TravelRoll.IsHunted(QuestBook.Current.CurrentQuest);
        _adTravelButton.Active = (isOffered || isSpent) && !_travelling && canPay;
        _adTravelButton.IsEnabled = isOffered && _pointedAt.Length == 0;
        _adTravelKey.Show(isOffered ? InputEvents.Action2 : "", new((_adTravelButton.Size.X / 2) + 11, (-_adTravelButton.Size.Y / 2) - 6));
        // How often yet today: whoever knows keeps him for the dear roads.
        var left = !isSpent && TravelLimits is { } limits ? $" ×{limits.RemainingViews}" : "";
        _adTravelButton.Text = $"[icon_listen] {Texts.Current.Get(isSpent ? "Ad_FreeTravel_Spent" : "Ad_FreeTravel_Button")}{left}";
        _travelButton?.Position = ButtonPlace + new System.Numerics.Vector2(0, _adTravelButton.Active ? BesideOffer : 0);
        FrameTravelButton();
    }

    /// <summary>He has paid for enough today.</summary>
    [Setup("map-listened")]
    private static void ShowSpent()
    {
        ShowMap();
        AdManager.Current?.Policy.TakeStatus(new AdsStatusResponse { Limits = { [AdPlacementIds.Travel] = new(2712, 3, 3) } });
    }
}
