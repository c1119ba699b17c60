namespace FiveChairs.Game;

/// <summary>The rules that campaigns, places, quests, monsters and people keep in content.</summary>
/// <param name="hasSprite">Whether a picture of this name is drawn.</param>
public sealed class WorldCheck(ContentFolder content, TextFolder texts, Func<string, bool> hasSprite)
{
    private const string MenuPlace = GameManager.MenuPlace;

    private IReadOnlyList<Place> Places => content.Load<Place>("places");

    public ContentCheck AddTo(ContentCheck check) => check
        .Things<Campaign>("campaigns", CampaignProblems)
        .Things<Place>("places", PlaceProblems)
        .Things<Quest>("quests", QuestProblems)
        .Things<MonsterCharacter>("monsters", MonsterProblems)
        .Things<CharacterClass>("classes", type => Missing("Characters", type.Name))
        .Things<CharacterRace>("races", race => Missing("Characters", race.raceName))
        .Things<PlayerCharacter>("players", player => Missing("Characters", player.Name)
            .Concat(Undrawn($"back-{player.spriteName}-fill", $"face-{player.spriteName}-fill")));

    private IEnumerable<string> CampaignProblems(Campaign campaign)
    {
        foreach (var name in (string[])[MenuPlace, GameLibrary.FallbackPlace, campaign.initialPlace, campaign.defaultPlace, campaign.gameOverPlace])
        {
            if (!campaign.PlaceNames.Contains(name))
                yield return $"places lack \"{name}\", which the game needs";
        }
    }

    private IEnumerable<string> PlaceProblems(Place place)
    {
        var problems = Missing("Places", place.Name, $"{place.Name}_Description").Concat(Undrawn(DrawBackground.PictureOf(place.backgroundImage)));
        return place.Name == MenuPlace ? problems : problems.Concat(WayProblems(place));
    }

    private IEnumerable<string> WayProblems(Place place)
    {
        // Who has to leave takes the first road.
        if (place._connectedByRoad is not [{ UnlockQuest: "" }, ..])
            yield return "byRoad must begin with a road that is always open";
        foreach (var way in place._connectedByRoad)
        {
            if (Places.FirstOrDefault(other => other.Name == way.Destination) is { } other && !other._connectedByRoad.Exists(back => back.Destination == place.Name))
                yield return $"the road to \"{way.Destination}\" has no way back";
        }

        if (place.elements.canBattle && place.monsters.Count == 0 && !place.CanFightAllEnemiesInEnemiesList)
            yield return "a place with battles needs monsters";
        foreach (var secret in place.secrets.Where(static secret => secret._secretName.Length == 0))
            yield return $"a secret of type {secret.Type} has no key";
    }

    private IEnumerable<string> MonsterProblems(MonsterCharacter monster)
    {
        if (monster.level < 1)
            yield return $"level is {monster.level}, must be 1 or more";
        if (monster.body < 1)
            yield return $"body is {monster.body}, must be 1 or more: else health falls with the level";
        if (monster.numberOfAttacks < 1)
            yield return $"attacks is {monster.numberOfAttacks}, must be 1 or more";
        foreach (var skill in monster.SkillList.Where(static skill => skill.Level < 1))
            yield return $"skill \"{skill.Skill}\" has level {skill.Level}, must be 1 or more";
        foreach (var condition in monster.CriticalConditionList.Where(static condition => condition.Level < 1))
            yield return $"condition \"{condition.Condition}\" has level {condition.Level}, must be 1 or more";
        foreach (var problem in Missing("Monsters", $"Monster_Name_{monster.Name}", $"Monster_Plural_{monster.Name}").Concat(Undrawn(monster.spriteName)))
            yield return problem;
    }

    private IEnumerable<string> QuestProblems(Quest quest)
    {
        if (quest.questType == QuestType.Slay && !quest.whatInMonstersThatDrop && !content.Load<MonsterCharacter>("monsters").Any(monster => monster.Name == quest.what))
            yield return $"what is \"{quest.what}\", which is not in content/monsters";
        if (quest.questType is QuestType.Slay or QuestType.Collect or QuestType.Craft && quest.howMany < 1)
            yield return $"howMany is {quest.howMany}, must be 1 or more";
    }

    private IEnumerable<string> Undrawn(params IEnumerable<string> pictures) =>
        pictures.Where(picture => !hasSprite(picture)).Select(static picture => $"there is no picture \"{picture}\"");

    private IEnumerable<string> Missing(string sheet, params IEnumerable<string> keys) =>
        keys.Where(key => texts.Sheet(sheet)?.Has(key) != true).Select(key => $"content/texts/{sheet}.csv lacks \"{key}\"");
}
