/*
 * Makes one fight out of each kind of monster that lives at the quest's place. CaptorsAt looks
 * them up, FightsAt turns them into fights in the same order, and NoteOf tells how many wait. Any
 * other place, or one that isn't found, gives an empty list.
 */
namespace FiveChairs.Game;

/// <summary>The party beats all who live at the place where somebody is kept.</summary>
public sealed class RescueKind : FightKind
{
    public override DropType Drops => DropType.Trinket | DropType.Usable;

    public override int LevelOf(Quest quest) => quest.Where?.GetHigherLevelOfMonster() ?? 0;

    public override bool AllowsTravelRoll(Quest quest, string place) => place != quest.WherePlaceName;

    public override string? NoteOf(Quest quest) => Ahead(quest, CaptorsAt(quest.WherePlaceName).Count);

    public override IReadOnlyList<QuestFight> FightsAt(Quest quest, string place)
    {
        var captors = place == quest.WherePlaceName ? CaptorsAt(place) : [];
        return [.. captors.Select(FightWith)];

        QuestFight FightWith(Character captor, int index)
        {
            // CountOf throws dice at each call, so asking twice about the same place may give
            // different numbers.
            List<string> monsters = [.. Enumerable.Repeat(captor.Name, CountOf(captor))];
            // With three captors, index 0 announces 3 in all and index 1 announces fight 2 of 3; a
            // lone captor gets no note.
            var note = captors.Count > 1 ? Count(index, captors.Count) : "";
            return new(monsters, index == 0 ? "Quest_BeingAttacked_Rescue" : "Quest_BeingAttacked") { Note = note };
        }
    }

    private static List<Character> CaptorsAt(string place) => GameLibrary.Instance.GetPlace(place, returnDefaultIfNull: false)?.GetMonsters() ?? [];

    // The strong ones stand alone.
    private static int CountOf(Character captor) => captor.IsElite || captor is MonsterCharacter { IsEndBoss: true } ? 1 : Dice.Rules.Next(2, 4);
}
