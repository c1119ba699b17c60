/*
 * Wake builds the window with its pictures, texts and button, and Activated then writes the days
 * left into the label that both share. The gifts are read from the configuration, the days from
 * the seasonal service. A setup named "winter" starts a new game on a fixed date and brings the
 * screen up.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>The game master tells what the winter season brings.</summary>
public sealed class WinterEventScreen : GameScreen
{
    private static readonly Vector2 WindowSize = new(340, 232);

    private readonly Label _left = Skin.Literal("", Skin.BodyText);

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("WinterEvent_Title", WindowSize.X, WindowSize.Y, this, nameof(Close)) { Position = new(0, -7) });
        window.Add(new Sprite("king-cookie-torso", new Vector2(96)) { Name = "King", Position = new(-108, 24), Depth = 1 });
        window.Add(new Sprite("quest_event_winter-1", new Vector2(24)) { Name = "Sign", Position = new(-128, 62), Depth = 2 });
        AddText(window, Skin.Text("WinterEvent_Quest"), 52);
        var gifts = string.Join('\n', IRemoteConfiguration.Current.Economy.SeasonalEvents.FreeItems
            .Select(static gift => GameLibrary.Instance.FindItem(gift.Key) is { } item ? $"{gift.Value} x {item.ItemName(gift.Value)}" : ""));
        AddText(window, Skin.Text("WinterEvent_Gifts", Skin.BodyText, gifts), 4);
        AddText(window, _left, -42);
        window.Add(new SimpleButton("Alert_Ok", this, nameof(Close)) { Size = Skin.WideButton, Position = new(0, -86) });
    }

    public override void Activated()
    {
        base.Activated();
        // Begun days count as whole: 1.2 days read as 2, half an hour as 1. Zero means that the
        // season is over or there is no backend manager.
        _left.Text = Texts.Current.Get("WinterEvent_Left", Texts.DefaultSheet, (int)Math.Ceiling(BackendManager.Current?.SeasonalEvents.TimeLeft.TotalDays ?? 0));
    }

    /// <summary>
    /// The width stays at 206 while the height, given as 0, grows with the text.
    /// </summary>
    private static void AddText(WindowFrame window, Label text, float y)
    {
        (text.Position, text.Size, text.Fit) = (new(48, y), new(206, 0), TextFit.GrowHeight);
        window.Add(text);
    }

    [Setup("winter")]
    private static void Show()
    {
        // The calendar comes before the update, because the service adds the time left to the
        // clock's present hour.
        Scene.Current.Clock.Calendar = new FirstSnow();
        _ = BackendManager.Current?.SeasonalEvents.Update();
        GameManager.Instance.CreateNewGame(0);
        GameManager.Instance.DelayedAction(static () => ScreenHelper.Instance.Trigger(PanelStates.WinterEventInfo), 1.5f);
    }

    /// <summary>
    /// Its time stands still, so the hour is the same at each call.
    /// </summary>
    private sealed class FirstSnow : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => new(2026, 12, 20, 12, 0, 0, TimeSpan.Zero);
    }
}
