/*
 * Asks for a battle at each place that the party passes or reaches, without checking for the
 * destination as FightKind does. FightsAt names no monsters and only sets how hard the ambush is,
 * so whoever lives there attacks. DeliverKind inherits these fights and changes the prizes, the
 * sign and the warning about running.
 */
namespace FiveChairs.Game;

/// <summary>The party takes somebody along, whom others want.</summary>
public class EscortKind : QuestKind
{
    private const float AmbushDifficulty = 0.6f;

    public override DropType Drops => DropType.Equipment;

    public override bool IsHunted => true;

    public override bool WarnsOfRunning => true;

    public override int LevelOf(Quest quest) => quest.Where?.GetHigherLevelOfMonster() ?? 0;

    // It brings its own.
    public override bool AllowsTravelRoll(Quest quest, string place) => false;

    public override bool Arrive(Quest quest, string place) => quest.StartBattle(place);

    public override bool Pass(Quest quest, string place) => quest.StartBattle(place);

    public override IReadOnlyList<QuestFight> FightsAt(Quest quest, string place) => [new([], "Quest_BeingAttacked_Escort") { Ambush = AmbushDifficulty }];
}

/// <summary>The same with a thing.</summary>
public sealed class DeliverKind : EscortKind
{
    public override DropType Drops => DropType.Trinket | DropType.Usable;

    public override bool WarnsOfRunning => false;

    public override string SignOf(Quest quest) => "quest_slay";
}
