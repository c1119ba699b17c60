namespace FiveChairs.Screens;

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

    /// <summary>Unfolds from its foot, and folds down again.</summary>
    Unfold = 8,

    /// <summary>Flies from whoever acts, in an arc, turning.</summary>
    Leap = 9,

    /// <summary>Flies from whoever acts, straight and with its point ahead.</summary>
    Shoot = 10,

    /// <summary>Falls onto its place, stretched on the way.</summary>
    Fall = 11,

    /// <summary>Sweeps across its place, from its lower left on.</summary>
    Sweep = 12,

    /// <summary>Drifts off its place while it swells and shrinks: smoke, breath.</summary>
    Drift = 13,

    /// <summary>Sways from side to side while it rises.</summary>
    Sway = 14,

    /// <summary>Closes in from its own side, squeezes twice, and lets go.</summary>
    Hug = 15,

    /// <summary>Is there with a splash, sticks, and slides down.</summary>
    Stick = 16,
}
