namespace FiveChairs.Game;

public partial class Place
{
    /// <summary>How much stronger ambushes get with each able member, as a share; only in dungeons.</summary>
    public virtual float PowerLevelModifier => 0;

    /// <summary>Whom one can meet here, the current quest's targets included.</summary>
    public virtual List<Character> GetMonsters() => WithQuestTargets(Monsters);

    protected List<Character> WithQuestTargets(IEnumerable<string> monsters)
    {
        var met = monsters.Select(GameLibrary.Instance.GetMonster).OfType<Character>().ToList();
        if (QuestBook.Current.CurrentQuest is not { } quest || quest.WherePlaceName != Name)
            return met;
        foreach (var name in quest.Kind.MonstersOf(quest))
        {
            if (GameLibrary.Instance.GetMonster(name) is { } target && !met.Contains(target))
                met.Add(target);
        }

        return met;
    }

    public int GetHigherLevelOfMonster() => GetMonsters().Select(static monster => monster.NGPlusMonsterLevel).DefaultIfEmpty(Level).Max();
}
