namespace FiveChairs.Game;

/// <summary>Takes note of battles fought.</summary>
public interface IBattleTelemetry
{
    static IBattleTelemetry? Current => Scene.Current.Find<IBattleTelemetry>();

    void BattleEnd(BattleTelemetry battle);
}
