/*
 * Turns the recorded steps of a hit into one line of text, in lower-case reason names for the log
 * and in the current language for the player.
 */
using System.Globalization;

namespace FiveChairs.Game;

public sealed partial class Blow
{
    /// <summary>For the log: "weapon 24, critical x2, armour -10".</summary>
    public override string ToString() => Tell(", ", NumberFormatInfo.InvariantInfo, cause?.Name, static reason => $"{reason}".ToLowerInvariant());

    /// <summary>The same for the player.</summary>
    public string Explanation => Tell(
        Texts.Current.Language.Comma,
        Texts.Current.Language.Numbers,
        cause switch
        {
            Skill skill => skill.KnownName,
            Condition condition => Texts.Current.Get(condition.ConditionNameKey),
            TerrainEffect terrain => terrain.EffectName,
            Item item => item.ItemName(1),
            FriendCharacter friend => friend.CharacterName(1),
            _ => null,
        },
        static reason => Texts.Current.Get($"Battle_Blow_{reason}"));

    /// <summary>
    /// A given start name replaces the reason of the first step alone; later steps keep theirs.
    /// Steps 0 to 24 and 24 to 48 by a factor of 2 read "weapon 24, critical x2".
    /// </summary>
    private string Tell(string comma, IFormatProvider numbers, string? start, Func<BlowReason, string> nameOf) =>
        string.Join(comma, _steps.Select((step, i) => $"{(i == 0 && start is not null ? start : nameOf(step.Reason))} {step.ChangeIn(numbers)}"));
}
