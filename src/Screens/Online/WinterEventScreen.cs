/*
 * Shows a window about the winter event: how far its quest is, which gifts are in the bag and how
 * many days are left. Wake builds the window with three empty lines, and Activated fills them anew
 * whenever the screen comes up. Activated also enters Notice in the save, which GiftWatch checks
 * before it triggers this screen. The set-up at the end puts a fixed calendar in place, starts a
 * game and opens the window.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The game master tells what the winter season brings.</summary>
public sealed class WinterEventScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-WinterEvent", ScreenList.ScreenDepth, static () => [new WinterEventScreen()], PanelStates.WinterEventInfo)
    {
        KeepsOthers = true,
        HidesHud = true, // gravestones are tall
    };

    private static readonly Vector2 WindowSize = new(340, 232);

    private readonly Line _quest = new() { MaxLines = 0, Position = new(48, 52), Size = new(206, 0) };
    private readonly Line _gifts = new() { MaxLines = 0, Position = new(48, 4), Size = new(206, 0) };
    private readonly Line _left = new() { MaxLines = 0, Position = new(48, -42), Size = new(206, 0) };

    /// <summary>What the save calls this winter among the news that were seen.</summary>
    public static string Notice => $"{ISeasonalEvents.Christmas}{GameConfiguration.Current.SeasonalEvents.Running(Clock.Current.UtcNow)?.Year}";

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("WinterEvent_Title", WindowSize.X, WindowSize.Y, this, nameof(Close)) { Position = new(0, -7) });
        window.Add(new Sprite("king-cookie-torso", new Vector2(96)) { Name = "King", Position = new(-108, 24), Depth = 1 });
        window.Add(new Sprite("quest_event_winter-1", new Vector2(24)) { Name = "Sign", Position = new(-128, 62), Depth = 2 });
        foreach (var text in (Line[])[_quest, _gifts, _left])
            window.Add(text);
        window.Add(new SimpleButton("Alert_Ok", this, nameof(Close)) { Size = Skin.WideButton, Position = new(0, -86), NeedsCalm = true }); // it is told once
    }

    public override void Activated()
    {
        base.Activated();
        ControllerSelector.Instance.WaitingReset = true; // it comes by itself, also right after a click
        // Noted on showing, not on closing, so it counts as told however the player leaves. Notice
        // ends in the year of the running event, so another winter has a notice of its own.
        SaveManager.Current?.SharedSave.SeenNotices.AddOnce(Notice);
        var king = GameLibrary.Instance.GetAllQuests().Find(static quest => quest.SeasonalEvent == ISeasonalEvents.Christmas);
        var done = (SaveManager.Campaign ?? LastEvening.Current?.Campaign)?.CompletedQuests ?? []; // the main menu tells whoever played last
        // Won if the quest is done, baking if any prerequisite is missing, otherwise open. With
        // prerequisites A and B and only A done, it is baking. If no such quest is found, the
        // comparison with false fails on null and the last text is used.
        _quest.Text = Texts.Current.Get(king is not null && done.Contains(king.Name) ? "WinterEvent_Won"
            : king?.PreRequisites.TrueForAll(done.Contains) == false ? "WinterEvent_Baking"
            : "WinterEvent_Quest");
        // Made a list because it is both counted and joined; otherwise the bag would be searched
        // again each time.
        var gifts = GiftsInBag().ToList();
        _gifts.Active = gifts.Count > 0;
        _gifts.Text = Texts.Current.Get("WinterEvent_Gifts", Texts.DefaultSheet, string.Join('\n', gifts));
        // Moves up into the gap when there are no gifts. Both cases are set, as the bag may differ
        // at the next showing.
        _left.Position = _left.Position with { Y = gifts.Count > 0 ? -42 : -8 };
        // Rounded up, so 2.1 days read as 3 and the last hours as 1; without a backend it is 0.
        var days = (int)Math.Ceiling(BackendManager.Current?.SeasonalEvents.TimeLeft.TotalDays ?? 0);
        _left.Text = Texts.Current.Get("WinterEvent_Left", Texts.DefaultSheet, days);
    }

    // Some may be eaten or thrown by now. Before a campaign is open they are on their way: it isn't told again at the table.
    private static IEnumerable<string> GiftsInBag() =>
        from gift in GameConfiguration.Current.SeasonalEvents.FreeItems
        let item = GameLibrary.Instance.FindItem(gift.ItemId)
        where item is not null
        let count = GameManager.Instance.IsCampaignLoaded ? Bag.Current.ItemInventory.GetValueOrDefault(item) : gift.Amount
        where count > 0
        select item.CountedName(count);

    /// <summary>For set-ups.</summary>
    internal static void LetItSnow()
    {
        // The calendar is changed before the events are fetched, so that they are looked up for
        // the winter day.
        Scene.Current.Clock.Calendar = new FirstSnow();
        _ = BackendManager.Current?.SeasonalEvents.FetchOrUpdate();
    }

    [Setup("winter")]
    private static void Show()
    {
        LetItSnow();
        GameManager.Instance.CreateNewGame(0);
        GameManager.Instance.DelayedAction(
            static () =>
            {
                // Claimed before the screen opens, because Activated counts what is in the bag at
                // that moment.
                BackendManager.Current?.SeasonalEvents.TryClaimChristmasItems();
                ScreenHelper.Instance.Trigger(PanelStates.WinterEventInfo);
            },
            1.5f);
    }

    private sealed class FirstSnow : TimeProvider
    {
        /// <summary>
        /// The same instant at every call, so time stands still for whatever reads this calendar.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => new(2026, 12, 20, 12, 0, 0, TimeSpan.Zero);
    }
}
