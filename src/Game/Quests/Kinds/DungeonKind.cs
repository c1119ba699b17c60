namespace FiveChairs.Game;

/// <summary>The party reaches the end of a dungeon.</summary>
public sealed class DungeonKind : QuestKind
{
    public override bool IsInDungeon => true;

    public override int LevelOf(Quest quest) => quest.Where?.Level ?? 0;

    public override QuestTask TaskOf(Quest quest) => new("Quest_Description_Dungeon", null, PanelStates.Dungeon);

    public override void GoToBeginning(Quest quest)
    {
        // Only a quest that leads from one dungeon into the next needs a new one, even in the same place.
        if (Journey.Current.CurrentPlace is { IsDungeon: true })
            Journey.Current.ChangePlace(quest.WherePlaceName, forceChange: true);
        else
            base.GoToBeginning(quest);
    }

    public override IEnumerable<string> Problems(Quest quest, ContentFolder content, TextFolder texts)
    {
        if (content.Load<Place>("places").FirstOrDefault(place => place.Name == quest.WherePlaceName) is not Dungeon dungeon)
            yield return $"at \"{quest.WherePlaceName}\" there is no dungeon";
        else if (texts.SheetNames.All(sheet => texts.Sheet(sheet)?.Has($"{quest.Name}_Level{dungeon.FloorCount}_Endroom") != true))
            yield return $"nothing waits at its end: \"{quest.Name}_Level{dungeon.FloorCount}_Endroom\" has no text";
    }
}
