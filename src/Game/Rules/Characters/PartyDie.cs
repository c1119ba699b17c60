namespace FiveChairs.Game;

/// <summary>One member's die when the whole party rolls: it succeeds from its target up, and nothing helps a one.</summary>
public static class PartyDie
{
    public const int Sides = 20;

    /// <summary>The lowest number that succeeds.</summary>
    public static int TargetOf(Character member, AttributeRollType type) => Math.Clamp(Sides - member.TotalOf(type), 1, Sides);

    /// <summary>From 0 to 1. A bonus counts only when it helps.</summary>
    public static float ChanceOf(PlayerCharacter member, AttributeRollType type, int bonus)
    {
        if (member.AlwaysRollsMax)
            return 1;
        var target = TargetOf(member, type);
        var lowest = target == 1 ? 1 : Math.Max(2, target - Math.Max(0, bonus));
        return (Sides + 1 - lowest) / (float)Sides;
    }
}
