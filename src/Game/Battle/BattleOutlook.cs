namespace FiveChairs.Game;

/// <summary>What a player should expect of a battle. The texts "CreateBattle_Outlook_…" say it.</summary>
public enum BattleOutlook
{
    NobodyFalls,
    SomebodyMayFall,
    SomeWillFall,
    MayBeLost,
    WillBeLost,
}
