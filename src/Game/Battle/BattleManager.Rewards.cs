namespace FiveChairs.Game;

public sealed partial class BattleManager
{
    /// <summary>In the order in which they fell; the rewards count them.</summary>
    public List<MonsterCharacter> KilledMonsters { get; } = [];

    public void MonsterKilled(MonsterCharacter monster) => KilledMonsters.Add(monster);
}
