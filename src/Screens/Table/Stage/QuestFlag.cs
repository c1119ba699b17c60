/*
 * Keeps a paper flag in step with a quest by comparing a small tuple of count, goal and done state
 * with the one last drawn. The stage calls Follow before it stands the flag and then in each frame
 * while the quest stays the same, so unchanged values must cost next to nothing.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Tells on the table how far the party is with its quest; it waves when that changes.</summary>
public sealed class QuestFlag : Component
{
    private const float TextSize = 7.6f;
    private const float SignSize = 12;
    private const float WaveDegrees = 14;
    private const float WaveSeconds = 0.14f;

    private static readonly Vector2 OnCloth = new(1.5f, 31.5f);

    private readonly Sprite _cloth = new("quest-flag") { Pivot = new(0.5f, 0) };
    // What a quest is about may reach over its flag.
    private readonly Label _count = new Line { FontSize = TextSize, Position = OnCloth, Depth = 3 }.OnPicture();
    private readonly Sprite _sign = new("", new(SignSize)) { Name = "Sign", Depth = 1, Position = OnCloth };
    private (int Done, int Needed, bool IsDone)? _shown;

    public QuestFlag()
    {
        Add(_cloth);
        Add(_count);
        Add(_sign);
    }

    /// <summary>Shows what is true now.</summary>
    public void Follow(Quest quest)
    {
        // Gold still in hand holds back the tick: a counted quest that is completed at 3 of 3 with
        // 50 gold left keeps showing "3/3" until that reaches 0.
        var isDone = quest is { QuestState: QuestState.Completed or QuestState.Delivered, GoldInHand: 0 };
        var now = (quest.CurrentHowMany, quest.HowMany, isDone);
        if (_shown == now)
            return;
        // The first call only fills the flag in, so a new one doesn't wave.
        if (_shown is not null)
            Wave();
        _shown = now;
        _cloth.Picture = isDone ? "quest-flag-done" : "quest-flag";
        _count.Text = !isDone && quest.Kind.IsCounted ? $"{quest.CurrentHowMany}/{quest.HowMany}" : "";
        _sign.Picture = isDone ? "icon_symbol_tick" : quest.Kind.IsCounted ? "" : $"{quest.TypeIcon}-1";
    }

    private void Wave()
    {
        // A change during a wave starts the swing afresh, rather than having two tweens turn the
        // same object.
        Object.StopTweens();
        Object.RotateTo(-WaveDegrees, WaveSeconds, Ease.SineOut).Landed = () => Object.RotateTo(0, 3 * WaveSeconds, Ease.BackOut);
    }
}
