/*
 * Lays the numbers in the content folder's file over the usual ones, then those of each experiment
 * group over the result. The constructor does this at once and collects values that can't be
 * taken. AddTo hands on a rule that reports these, and looks up the names in each set of numbers
 * among the content and the game's fixed lists.
 */
using System.Text.Json;
using static FiveChairs.Game.SaveData.DailyChallenge;

namespace FiveChairs.Game;

/// <summary>Finds mistakes in the numbers that the game comes with, and names among them that lead nowhere.</summary>
public sealed class ConfigurationCheck
{
    private readonly string _file;
    private readonly ContentFolder _content;
    private readonly List<ContentProblem> _problems = [];
    private readonly List<GameConfiguration> _numbers = []; // those of all, then those of each group

    public ConfigurationCheck(ContentFolder content)
    {
        (_file, _content) = (Path.Combine(content.Root, GameConfiguration.FileName), content);
        try
        {
            var ofAll = With(GameConfiguration.Usual, GameConfiguration.Read(File.ReadAllBytes(_file)));
            // A group starts from the numbers of all, so what it doesn't name is checked as its
            // players would get it.
            _numbers = [ofAll, .. ofAll.Experiments.Groups.Select(group => With(ofAll, group.Records))];
        }
        catch (JsonException error)
        {
            // The list of numbers stays empty then, so no names are looked up.
            _problems.Add(ContentProblem.Of(_file, error));
        }
    }

    /// <summary>
    /// A wrong name that groups take over from the numbers of all turns up again with each of them,
    /// hence Distinct.
    /// </summary>
    public ContentCheck AddTo(ContentCheck check) => check.Rule(() => [.. _problems, .. _numbers.SelectMany(NameProblems).Distinct()]);

    private GameConfiguration With(GameConfiguration numbers, IReadOnlyDictionary<string, string> values) =>
        numbers.With(values, wrong => _problems.Add(new(_file, 0, wrong)), unknown => _problems.Add(new(_file, 0, $"there is no {unknown}")));

    private IEnumerable<ContentProblem> NameProblems(GameConfiguration numbers)
    {
        var challenges = numbers.DailyChallenge.Challenges;
        // An empty target names nothing to look up. A type without tasks gives an empty sequence
        // here, where a dictionary would throw.
        var tasks = challenges.Where(static task => task.Target.Length > 0).ToLookup(static task => task.Type, static task => task.Target);
        var items = GameLibrary.ThingsIn(_content).ConvertAll(static item => item.Name);
        return
        [
            .. Missing("item", items, numbers.SeasonalEvents.FreeItems.Select(static gift => gift.ItemId)),
            .. Missing("item", items, numbers.Vip.Rewards),
            .. Missing("item", items, tasks[ChallengeType.UseConsumable].Concat(tasks[ChallengeType.KillingConsumable])),
            .. Missing("prize", [.. SpecialAdRewards.All, .. items], numbers.AdRoulette.Rows.SelectMany(static row => row.Ids)),
            .. Missing("monster", _content.Load<MonsterCharacter>("monsters").Select(static monster => monster.Name), tasks[ChallengeType.KillMonster]),
            .. Missing("class", _content.Load<CharacterClass>("classes").Select(static type => type.ClassName), tasks[ChallengeType.KillingClass]),
            .. Missing("special task", SpecialDailyChallengeTargetIds.All, tasks[ChallengeType.Special]),
            .. Missing("season", ["", numbers.SeasonalEvents.SeasonalEvent], challenges.Select(static task => task.SeasonalEvent)), // most have none
            .. Missing("timed buff", _content.Load<TimedGlobalBuff>("timed-buffs").Select(static buff => buff.BuffId), numbers.FriendBuffs.Buffs),
            .. Missing("place for advertisements", AdPlacementIds.All, numbers.Ads.Placements.Select(static placement => placement.PlacementId)),
        ];
    }

    /// <summary>
    /// Except compares exactly, upper and lower case included, and yields a name once however often
    /// it is used. The 0 stands where no line is known.
    /// </summary>
    private IEnumerable<ContentProblem> Missing(string what, IEnumerable<string> known, IEnumerable<string> names) =>
        names.Except(known).Select(name => new ContentProblem(_file, 0, $"there is no {what} \"{name}\""));
}
