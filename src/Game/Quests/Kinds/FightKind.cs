namespace FiveChairs.Game;

/// <summary>Quests whose fights wait at their place.</summary>
public abstract class FightKind : QuestKind
{
    public override bool Arrive(Quest quest, string place) => Pass(quest, place);

    public override bool Pass(Quest quest, string place) => quest.IsAtDestination && quest.StartBattle(place);
}
