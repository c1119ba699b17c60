/*
 * Picks a line for the category, or else a fallback, and adds a balloon sized to it with the text
 * one depth above.
 */
using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Says something that fits the occasion.</summary>
public sealed class SpeechBubbleCustomAnimationEffect : Component, ICustomAnimationEffect
{
    private const float Margin = 18;
    private const float Height = 24;
    private const int Depth = 101;

    /// <summary>Which lines it chooses from.</summary>
    public ChatCategory Category { get; set; } = ChatCategory.Critical;

    /// <summary>For occasions without lines.</summary>
    public IReadOnlyList<string> FallbackLines { get; init; } = [];

    public Label Text { get; } = Skin.Literal("");

    public IEnumerator<Wait> DoCustomStuff(Character? target, Effect effect, Character? caster)
    {
        var line = ChatManager.Instance?.GetRandomChatString(Category) ?? "";
        Text.Text = line.Length > 0 ? line : FallbackLines.Count > 0 ? Dice.Looks.Pick(FallbackLines) : "";
        // With neither a line nor a fallback, no balloon is added.
        if (Text.Text.Length == 0)
            yield break;
        // The width comes from the printed text, so the text must be set first.
        Add(Skin.Frame(Skin.Balloon, Text.PrintedSize.X + Margin, Height)).Depth = Depth;
        Add(Text).Depth = Depth + 1;
        // Undoes a mirrored scale, which would show the words backwards: -2 becomes 2.
        if (Scale.X < 0)
            Scale *= new Vector2(-1, 1);
    }
}
