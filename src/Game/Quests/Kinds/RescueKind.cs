namespace FiveChairs.Game;

/// <summary>The party beats all who live at the place where somebody is kept.</summary>
public sealed class RescueKind : FightKind
{
    public override DropType Drops => DropType.Trinket | DropType.Usable;

    public override int LevelOf(Quest quest) => quest.Where?.GetHigherLevelOfMonster() ?? 0;

    public override bool AllowsTravelRoll(Quest quest, string place) => place != quest.WherePlaceName;

    public override IReadOnlyList<QuestFight> FightsAt(Quest quest, string place)
    {
        var captors = place == quest.WherePlaceName ? GameLibrary.Instance.GetPlace(place, false)?.GetMonsters() ?? [] : [];
        return [.. captors.Select(static (captor, index) => new QuestFight([.. Enumerable.Repeat(captor.Name, CountOf(captor))], index == 0 ? "Quest_BeingAttacked_Rescue" : null))];
    }

    // The strong ones stand alone.
    private static int CountOf(Character captor) => captor.IsElite || captor is MonsterCharacter { IsEndBoss: true } ? 1 : Dice.Rules.Next(2, 4);
}
