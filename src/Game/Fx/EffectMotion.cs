namespace FiveChairs.Game;

public enum EffectMotion
{
    /// <summary>Only its pictures change.</summary>
    Still = 0,

    /// <summary>Springs up, stays and fades.</summary>
    Pop = 1,

    /// <summary>Floats upwards and fades.</summary>
    Rise = 2,

    /// <summary>Falls from above and bounces.</summary>
    Drop = 3,

    /// <summary>Grows out of its middle and fades, like a ring on water.</summary>
    Spread = 4,

    /// <summary>Turns around itself.</summary>
    Spin = 5,

    /// <summary>Trembles.</summary>
    Shiver = 6,

    /// <summary>Rushes in from its own side and bounces off whatever comes from the other.</summary>
    Charge = 7,
}
