namespace FiveChairs.Game;

/// <summary>The rules that campaigns, places, quests, monsters and people keep in content.</summary>
public sealed class WorldCheck(ContentFolder content, TextFolder texts)
{
    private const string MenuPlace = GameManager.MenuPlace;

    private IReadOnlyList<Place> Places => content.Load<Place>("places");

    public ContentCheck AddTo(ContentCheck check) => check
        .Things<Campaign>("campaigns", CampaignProblems)
        .Things<Place>("places", PlaceProblems)
        .Things<Quest>("quests", QuestProblems)
        .Things<MonsterCharacter>("monsters", monster => Missing("Monsters", $"Monster_Name_{monster.Name}", $"Monster_Plural_{monster.Name}"))
        .Things<CharacterClass>("classes", type => Missing("Characters", type.Name))
        .Things<CharacterRace>("races", race => Missing("Characters", race.raceName))
        .Things<PlayerCharacter>("players", player => Missing("Characters", player.Name));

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
        if (place.Name == MenuPlace)
            return Missing("Places", place.Name, $"{place.Name}_Description");
        return Missing("Places", place.Name, $"{place.Name}_Description").Concat(WayProblems(place));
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

    private IEnumerable<string> QuestProblems(Quest quest)
    {
        if (quest.questType == QuestType.Slay && !quest.whatInMonstersThatDrop && !content.Load<MonsterCharacter>("monsters").Any(monster => monster.Name == quest.what))
            yield return $"what is \"{quest.what}\", which is not in content/monsters";
        if (quest.questType is QuestType.Slay or QuestType.Collect or QuestType.Craft && quest.howMany < 1)
            yield return $"howMany is {quest.howMany}, must be 1 or more";
    }

    private IEnumerable<string> Missing(string sheet, params IEnumerable<string> keys) =>
        keys.Where(key => texts.Sheet(sheet)?.Has(key) != true).Select(key => $"content/texts/{sheet}.csv lacks \"{key}\"");
}
