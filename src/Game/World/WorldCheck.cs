/*
 * Turns mistakes in loaded content into messages. AddTo hands a ContentCheck one rule for each
 * kind of thing, and most rules take a single thing and yield a sentence for each mistake, or
 * nothing. They share three helpers: Missing looks for texts, Undrawn for pictures, and Unlisted
 * for a campaign or expansion that names the thing. BossLines works the other way round: it starts
 * from the texts and asks whether a monster exists to say them. The rules only read content, so
 * one mistake doesn't keep the others from being reported.
 */
namespace FiveChairs.Game;

/// <summary>The rules that campaigns, places, quests, monsters and people keep in content.</summary>
/// <param name="hasSprite">Whether a picture of this name is drawn.</param>
public sealed class WorldCheck(ContentFolder content, TextFolder texts, Func<string, bool> hasSprite)
{
    private const string MenuPlace = Journey.MenuPlace;
    private const string BossHint = "Hint";

    private IReadOnlyList<Place> Places => content.Load<Place>("places");

    /// <summary>
    /// Built at first use and then kept, so items that come into content later are not seen by this
    /// object.
    /// </summary>
    private HashSet<string> Things => field ??= [.. GameLibrary.ThingsIn(content).Select(static thing => thing.Name)];

    /// <summary>
    /// Registers the rules and returns what the chain gives back, so the caller can go on adding.
    /// Expansions get no rule of their own here; their lists are read by Unlisted.
    /// </summary>
    public ContentCheck AddTo(ContentCheck check) => check
        .Things<Campaign>("campaigns", CampaignProblems)
        .Things<Place>("places", PlaceProblems)
        .Things<Quest>("quests", QuestProblems)
        .Things<SecretEncounter>("encounters", EncounterProblems)
        .Things<DLC>("expansions")
        .Things<MonsterCharacter>("monsters", MonsterProblems)
        .Things<CharacterClass>("classes", type => Missing("Characters", type.Name))
        .Things<CharacterRace>("races", race => Missing("Characters", race.RaceName))
        .Things<PlayerCharacter>("players", player => Missing("Characters", player.Name)
            .Concat(Undrawn($"back-{player.BaseSpriteName}-fill", $"face-{player.BaseSpriteName}-fill")))
        .Rule(BossLines);

    /// <summary>
    /// Each campaign has to list these places itself; an expansion that lists them doesn't count. A
    /// name that stands for two of the five roles is reported twice when it is missing.
    /// </summary>
    private IEnumerable<string> CampaignProblems(Campaign campaign)
    {
        foreach (var name in (string[])[MenuPlace, GameLibrary.FallbackPlace, campaign.InitialPlace, campaign.DefaultPlace, campaign.GameOverPlace])
        {
            if (!campaign.PlaceNames.Contains(name))
                yield return $"places lack \"{name}\", which the game needs";
        }
    }

    private IEnumerable<string> PlaceProblems(Place place)
    {
        // The later description is asked for only where something changes the place.
        List<string> keys = [place.Name, $"{place.Name}_Description"];
        if (place.ChangedBy.Length > 0)
            keys.Add(place.LaterDescriptionKey);
        // An icon matters only on the map, and a dungeon floor with an empty end needs no text, so
        // both are left out before the lookups.
        var problems = Missing("Places", keys)
            .Concat(Undrawn(Place.PictureOf(place.BackgroundImage)))
            .Concat(place.ShowOnMap ? Undrawn(place.Icon) : [])
            .Concat(Unlisted("places", place.Name, static part => part.PlaceNames))
            .Concat(place is Dungeon dungeon ? Missing(DungeonEventsContainer.Sheet, dungeon.FloorEnds.Where(static end => end.Length > 0)) : []);
        // The menu is no place to travel from, so the rules for roads, battles and secrets don't
        // apply to it.
        return place.Name == MenuPlace ? problems : problems.Concat(WayProblems(place));
    }

    /// <summary>
    /// Only the first road or air way is looked at, and an empty list fails the pattern as well. A
    /// locked road followed by an open one is therefore reported, unless the place is on the map
    /// and its first air way is open.
    /// </summary>
    private IEnumerable<string> WayProblems(Place place)
    {
        // Who has to leave takes the first road; islands that the map shows are left by air.
        if (place.RoadConnections is not [{ UnlockQuest: "" }, ..] && (!place.ShowOnMap || place.AirConnections is not [{ UnlockQuest: "" }, ..]))
            yield return "byRoad must begin with a road that is always open";
        foreach (var way in place.ShowOnMap ? place.RoadConnections : [])
        {
            var destination = Places.FirstOrDefault(other => other.Name == way.Destination);
            // An unknown destination makes this null, which is not false, so it gives no message
            // about a way back. Only a place that was found and lacks the return road does.
            if (destination?.RoadConnections.Exists(back => back.Destination == place.Name) == false)
                yield return $"the road to \"{way.Destination}\" has no way back";
        }

        if (place.Elements.CanBattle && place.Monsters.Count == 0 && !place.CanFightAllEnemiesInEnemiesList)
            yield return "a place with battles needs monsters";
        foreach (var problem in place.Secrets.SelectMany(SecretProblems))
            yield return problem;
        // Compares neighbours, so secrets must stand in rising order of clues; equal numbers pass.
        // With clues 1, 3, 2 the pairs are (1, 3) and (3, 2), and only the last secret is
        // reported.
        foreach (var (before, after) in place.Secrets.Zip(place.Secrets.Skip(1)).Where(static pair => pair.First.SuccessRate > pair.Second.SuccessRate))
            yield return $"secret \"{after.SecretKey}\" takes fewer clues than \"{before.SecretKey}\" and must stand before it";
    }

    // What can't be taken would be searched for again and again, for gold.
    private IEnumerable<string> SecretProblems(Secret secret)
    {
        // Stops here because the text keys below are built from the secret's key and would mean
        // nothing without one.
        if (secret.SecretKey.Length == 0)
            return [$"a secret of type {secret.Type} has no key"];
        // The order of the arms matters: the guarded ones catch bad gold and treasure, and what
        // passes them falls to the arm without problems. Gold with amount 0 is reported, gold with
        // 50 is not. A recipe's parameter isn't looked up, and types outside these three are
        // refused.
        string[] problems = secret.Type switch
        {
            Secret.SecretType.gold when secret.Amount < 1 => [$"secret \"{secret.SecretKey}\" needs an amount of gold"],
            Secret.SecretType.treasure when !Things.Contains(secret.Parameter) =>
                [$"secret \"{secret.SecretKey}\" finds \"{secret.Parameter}\", which is not in content/items"],
            Secret.SecretType.gold or Secret.SecretType.treasure or Secret.SecretType.recipe => [],
            _ => [$"secret \"{secret.SecretKey}\" is a {secret.Type}, which nobody can find: make it treasure, recipe or gold"],
        };
        // The texts are checked even when the type or amount was already wrong.
        return problems.Concat(Missing("Places", $"Secret_Name_{secret.SecretKey}", secret.SecretDescriptionKey));
    }

    /// <summary>
    /// The tests are independent, so a monster with several bad numbers gets a message for each of
    /// them.
    /// </summary>
    private IEnumerable<string> MonsterProblems(MonsterCharacter monster)
    {
        if (monster.BaseLevel < 1)
            yield return $"level is {monster.BaseLevel}, must be 1 or more";
        if (monster.Body < 1)
            yield return $"body is {monster.Body}, must be 1 or more: else health falls with the level";
        if (monster.NumberOfAttacks < 1)
            yield return $"attacks is {monster.NumberOfAttacks}, must be 1 or more";
        foreach (var skill in monster.SkillList.Where(static skill => skill.Level < 1))
            yield return $"skill \"{skill.Skill}\" has level {skill.Level}, must be 1 or more";
        foreach (var condition in monster.CriticalConditionList.Where(static condition => condition.Level < 1))
            yield return $"condition \"{condition.Condition}\" has level {condition.Level}, must be 1 or more";
        // A description is needed only by monsters that the manual shows; name, plural, type and
        // picture by all.
        foreach (var problem in Missing("Monsters", $"Monster_Name_{monster.Name}", $"Monster_Plural_{monster.Name}", $"Monster_Type_{monster.MonsterType}")
            .Concat(monster.ShowInMonsterManual ? Missing("Monsters", $"Monster_Desc_{monster.Name}") : []).Concat(Undrawn(monster.BaseSpriteName)))
        {
            yield return problem;
        }
    }

    /// <summary>
    /// Finds boss texts that no monster can say. A key is made of "Boss_", a moment and a monster's
    /// name, and both the moment and the name must be known.
    /// </summary>
    private IEnumerable<ContentProblem> BossLines()
    {
        const string sheet = "Monsters";
        // Prefixes such as "Boss_Hint_"; the hint is added by hand because it isn't taken from
        // BossMoment.
        var moments = Enum.GetNames<BossMoment>().Append(BossHint).Select(static moment => $"Boss_{moment}_").ToList();
        var classes = content.Load<CharacterClass>("classes").Where(static type => type.IsBoss).Select(static type => type.Name).ToHashSet();
        // Only the first monster of a quest's fight counts, as that is where a boss stands. A
        // quest without a fight adds a null, which does no harm in the set.
        var villains = content.Load<Quest>("quests").Select(static quest => quest.BattleNames.FirstOrDefault())
            .Concat(Places.OfType<Dungeon>().SelectMany(static dungeon => dungeon.DungeonBoss))
            .ToHashSet();
        // An elite monster speaks only if it is also one of the villains; the other marks are
        // enough by themselves.
        var speakers = content.Load<MonsterCharacter>("monsters")
            .Where(monster => monster.IsEndBoss || monster.IsDragon || monster.IsKingCookie
                || classes.Contains(monster.ClassName)
                || (monster.IsElite && villains.Contains(monster.Name)))
            .Select(static monster => monster.Name).ToHashSet();
        // For "Boss_Hint_Ogre" the prefix is cut off and "Ogre" must be among the speakers. Upper
        // and lower case count. Without the sheet there are no keys and so no problems.
        return from key in texts.Sheet(sheet)?.Keys ?? []
               where key.StartsWith("Boss_", StringComparison.Ordinal)
               let moment = moments.Find(moment => key.StartsWith(moment, StringComparison.Ordinal))
               where moment is null || !speakers.Contains(key[moment.Length..])
               select new ContentProblem(Path.Combine(content.Root, "texts", sheet), 0, $"\"{key}\" is never said: no boss of that name has such a moment");
    }

    private IEnumerable<string> QuestProblems(Quest quest)
    {
        // The quest's kind decides which type and description texts are looked up, and it adds
        // problems of its own.
        var kind = quest.Kind.TextsOf(quest);
        foreach (var problem in quest.Kind.Problems(quest, content, texts)
            .Concat(Missing(Texts.DefaultSheet, $"Quest_Type_{kind}", $"Quest_Description_{kind}"))
            .Concat(quest.HideInQuestMenu ? [] : Undrawn($"{quest.Kind.SignOf(quest)}-1")))
        {
            yield return problem;
        }

        // Compares two names of the same quest, so it sees a ring of two: B, whose previous quest
        // and follow-up are both A.
        if (quest.FollowUpName.Length > 0 && quest.FollowUpName == quest.PreviousQuestName)
            yield return $"followUp is \"{quest.FollowUpName}\", which is also its previous quest: the two would go on for ever";
        // Main quests keep their texts in a sheet named after the first campaign, so the order of
        // campaigns matters and there must be at least one.
        var sheet = quest.Campaign == CampaignPart.Main ? content.Load<Campaign>("campaigns")[0].Name : quest.Campaign.ToString();
        foreach (var problem in Unlisted("quests", quest.Name, static part => part.QuestNames))
            yield return problem;
        List<string> lines = ["Title"];
        if (!quest.HideInQuestMenu)
            lines.Add("Initial_1");
        // Answers take the place of the closing text, even for a hidden quest. A visible quest
        // with two answers needs Title, Initial_1, Option, Option_1 and Option_2.
        if (quest.FollowUpOptions.Count > 0)
            lines.AddRange(["Option", .. Enumerable.Range(1, quest.FollowUpOptions.Count).Select(static answer => $"Option_{answer}")]);
        else if (!quest.HideInQuestMenu)
            lines.Add("End_1");
        foreach (var problem in Missing(sheet, lines.Select(line => $"{quest.Name}_{line}")))
            yield return problem;
    }

    private IEnumerable<string> EncounterProblems(SecretEncounter encounter)
    {
        const string idle = "does nothing here: whoever holds the trigger's things meets the encounter";
        // Zero means that no level was set, so only another number is reported.
        if (encounter.SecretTrigger.IsThing && encounter.MinLevel != 0)
            yield return $"minLevel {idle}";
        if (encounter.SecretTrigger.IsThing && encounter.RequiredQuest.Length > 0)
            yield return $"needsQuest {idle}";
        // Steps are counted from 0 here but from 1 in the texts: a riddle as third step needs
        // "_Ongoing_3_Option_1". Only the first option is asked for.
        var questions = encounter.SubEncounters.Index()
            .Where(static step => step.Item.SecretEncounterType is SecretEncounterType.Options or SecretEncounterType.Riddle)
            .Select(step => $"{encounter.Name}_Ongoing_{step.Index + 1}_Option_1");
        foreach (var problem in Missing("SecretEncounters", [$"{encounter.Name}_Title", .. questions])
            .Concat(Unlisted("encounters", encounter.Name, static part => part.EncounterNames)))
        {
            yield return problem;
        }
    }

    /// <summary>
    /// One listing in any campaign or expansion is enough. The function picks which of the three
    /// lists to search, and the kind only serves the message.
    /// </summary>
    private IEnumerable<string> Unlisted(string kind, string name, Func<WorldPart, List<string>> listed)
    {
        IEnumerable<WorldPart> parts = [.. content.Load<Campaign>("campaigns"), .. content.Load<DLC>("expansions")];
        return parts.Any(part => listed(part).Contains(name))
            ? []
            : [$"nobody ever meets it: list it under \"{kind}\" in content/campaigns or content/expansions"];
    }

    private IEnumerable<string> Undrawn(params IEnumerable<string> pictures) =>
        pictures.Where(picture => !hasSprite(picture)).Select(static picture => $"there is no picture \"{picture}\"");

    /// <summary>
    /// A sheet that doesn't exist counts like one without the key, so each key asked of it is
    /// reported.
    /// </summary>
    private IEnumerable<string> Missing(string sheet, params IEnumerable<string> keys) =>
        keys.Where(key => texts.Sheet(sheet)?.Has(key) != true).Select(key => $"content/texts/{sheet}.csv lacks \"{key}\"");
}
