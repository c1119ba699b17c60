namespace FiveChairs.Game;

/// <summary>One step of a hit's number.</summary>
/// <param name="Factor">0 when something was added or taken away.</param>
public readonly record struct BlowStep(BlowReason Reason, float Before, float After, float Factor)
{
    /// <summary>"24" for the first, then "x2" or "-10". In whole points, so that a reader can add them up.</summary>
    public string ChangeIn(IFormatProvider numbers) => Before == 0 ? $"{MathF.Round(After)}"
        : Factor != 0 ? "x" + Factor.ToString("0.##", numbers)
        : $"{MathF.Round(After) - MathF.Round(Before):+0;-0;0}";
}

/// <summary>Why a hit's number changed, in the order of the steps.</summary>
public enum BlowReason
{
    /// <summary>Anything that hurts by itself.</summary>
    Harm,
    Weapon,
    Critical,
    Skill,
    WeakSpot,

    /// <summary>The attacker's ailment.</summary>
    Weakness,

    /// <summary>What the attacker drank, or stands on.</summary>
    Strength,

    /// <summary>The victim's.</summary>
    Ailment,
    Dragon,

    /// <summary>The attacker's adds to a hit, the victim's takes a part of it.</summary>
    Mana,

    /// <summary>On somebody unhurt.</summary>
    FirstHit,
    Magic,

    /// <summary>Known from the bestiary.</summary>
    SoftSpot,

    /// <summary>Against somebody whose turn comes later.</summary>
    Quickness,
    Blocked,

    /// <summary>While others of its side live.</summary>
    Immortal,
    Armour,

    /// <summary>They take their share.</summary>
    Friends,
    LifeSaver,
}
