namespace FiveChairs.Screens;

/// <summary>What an effect is made of: it tells how the struck give way, and which scraps fly.</summary>
public enum EffectFamily
{
    None = 0,
    Blow = 1,
    Blade = 2,
    Fire = 3,
    Ice = 4,
    Lightning = 5,
    Poison = 6,
    Shadow = 7,
    Healing = 8,
    Help = 9,
}
