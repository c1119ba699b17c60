namespace FiveChairs.Game;

/// <summary>Keeps the party's running timed buffs.</summary>
public sealed partial class TimedGlobalBuffs : Component
{
    public static float GetBuffValue(GlobalBuffType buffType, bool ignoreTime) => throw new NotImplementedException();

    public static int GetBuffValueInt(GlobalBuffType buffType, bool ignoreTime) => throw new NotImplementedException();
}
