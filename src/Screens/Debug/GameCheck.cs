/*
 * Checks the content folder against the game's rules and returns the problems as a list, which is
 * empty when none is found. Run sets up one ContentCheck, lets the chained calls and the
 * specialised checks add their rules to it, and gathers the results with check.Run at the end. A
 * new kind of check therefore has to be added before that last line. SkillTexts and Languages
 * supply rules that need the texts, fonts and pictures.
 */
namespace FiveChairs.Screens;

/// <summary>All rules that the content keeps, checked in one go: <c>play --check</c>, and a test.</summary>
public static class GameCheck
{
    /// <param name="folder">The content folder.</param>
    /// <param name="hasSprite">Whether a picture of this name is drawn.</param>
    public static IReadOnlyList<ContentProblem> Run(string folder, Func<string, bool> hasSprite)
    {
        var content = new ContentFolder(folder);
        var texts = new TextFolder(Path.Combine(folder, "texts"));
        // Loaded ahead of the checks because a skill's own check looks up others by name;
        // GetValueOrDefault gives null for an unknown name instead of throwing. Names must be
        // unique, as ToDictionary throws on a second one.
        var skills = content.Load<Skill>("skills").ToDictionary(static skill => skill.Name);
        var check = new ContentCheck(content)
            .Things<Skill>("skills", skill => [.. skill.Problems(skills.GetValueOrDefault), .. SkillTexts(texts, skill)])
            .Things<Effect>("effects", static effect => effect.Problems())
            .Things<Weather>("weather", static weather => weather.Problems())
            .Things<PlaceScenery>("scenery")
            .Things<StageSet>("stages", static set => set.Problems())
            .TextsIn(texts)
            .Names("art", hasSprite)
            .Names("audio", new SoundLibrary(Path.Combine(folder, "audio")).Names.ToHashSet().Contains)
            .Rule(() => Languages(folder, texts, hasSprite));
        new ConfigurationCheck(content).AddTo(check);
        new ItemContentCheck(content, texts, hasSprite).AddTo(check);
        new RecipeCheck(content).AddTo(check);
        new WorldCheck(content, texts, hasSprite).AddTo(check);
        new DungeonCheck(content, texts, hasSprite).AddTo(check);
        new HandbookCheck(Path.Combine(folder, "texts"), texts, hasSprite).AddTo(check);
        new MagazineCheck(Path.Combine(folder, "texts"), content, texts, hasSprite).AddTo(check);
        // Makes a TranslationCheck for each language and joins their errors into one rule.
        check.Rule(() => Language.All.SelectMany(language => new TranslationCheck(texts, language).Errors));
        new ChatCheck(Path.Combine(folder, "texts"), texts, hasSprite).AddTo(check);
        return [.. check.Run().Select(problem => problem.AsWritten(folder))];
    }

    private static IEnumerable<string> SkillTexts(TextFolder texts, Skill skill)
    {
        if (texts.Sheet("Skills") is not { } sheet)
            yield break;
        // One that only follows another has a name too: dice and the log tell it.
        if (!sheet.Has($"Skill_Name_{skill.Name}"))
            yield return $"content/texts/Skills.csv lacks its name, \"Skill_Name_{skill.Name}\"";
        // A skill set off by another needs no description, so the check ends after its name.
        if (skill.ActivatedViaCallback)
            yield break;
        // The texts decide whose skill it is: with "Skill_" and its name it counts as the party's
        // and needs an upgrade text if it has more than one level. With the monster text alone, no
        // upgrade text is asked for.
        var isOfParty = sheet.Has($"Skill_{skill.Name}");
        if (!isOfParty && !sheet.Has($"Skill_Monster_{skill.Name}"))
            yield return $"content/texts/Skills.csv lacks what it does: \"Skill_{skill.Name}\", or \"Skill_Monster_{skill.Name}\" when only monsters have it";
        if (isOfParty && skill.MaxLevel > 1 && !sheet.Has($"Skill_Upgrade_{skill.Name}"))
            yield return $"content/texts/Skills.csv lacks what its next level adds, \"Skill_Upgrade_{skill.Name}\"";
    }

    private static List<ContentProblem> Languages(string folder, TextFolder texts, Func<string, bool> hasSprite)
    {
        var file = Path.Combine(folder, "languages.json");
        List<ContentProblem> problems = [];
        // Read is given the same list, so what it reports stands beside the problems found here.
        foreach (var group in JsonFiles.Read<FontGroup>(file, problems))
        {
            // An unknown language is reported, and the fonts of its group are checked all the
            // same.
            if (!Language.All.Any(language => language.Name == group.Language))
                problems.Add(new(file, 0, $"language \"{group.Language}\" must be one of {string.Join(", ", Language.All.Select(static l => l.Name))}"));
            foreach (var font in group.Fonts.Where(font => !File.Exists(Path.Combine(folder, "fonts", font))))
                problems.Add(new(file, 0, $"font \"{font}\" is not in content/fonts"));
        }

        // Goes through the languages themselves and not the font groups, so one that has no group
        // still needs a flag and a name.
        foreach (var language in Language.All)
        {
            if (!hasSprite(SystemScreen.FlagOf(language)))
                problems.Add(new(Path.Combine(folder, "art"), 0, $"there is no picture \"{SystemScreen.FlagOf(language)}\""));
            // Comparing with true covers both a missing sheet, which gives null, and a missing
            // key.
            if (texts.Sheet(Texts.DefaultSheet)?.Has($"Language_{language.Name}") != true)
                problems.Add(new(Path.Combine(folder, "texts", "Interface.csv"), 0, $"lacks \"Language_{language.Name}\", the language's own name for itself"));
        }

        return problems;
    }
}
