namespace FiveChairs.Players;

/// <summary>What happened in an evening, quest by quest, and how long a person would have taken.</summary>
public sealed class Diary
{
    /// <summary>To look and decide, besides what the animations take.</summary>
    public const float ChoiceSeconds = 1.2f;

    private const float LettersPerSecond = 20;
    private const string Won = "win";
    private const float Healthy = 0.9f;

    private readonly Scene _scene;
    private double _thought;
    private double _began;
    private double? _turnBegan;
    private double _monstersActed;
    private int _sinceNight;
    private (float Health, int Fallen) _worst = (1, 0);
    private (float Health, int Standing) _before;
    private readonly Dictionary<PlayerCharacter, int> _health = [];

    public Diary(Scene scene)
    {
        _scene = scene;
        var events = StatsCenter.Events;
        events.BattleTelemetryEvent += Note;
        events.StartedQuestEvent += quest => Begin(quest.Name);
        events.EndedQuestEvent += (quest, result, _) =>
        {
            if (result == "success" && quest.Item is { } handedOver)
                Used.Add($"item {handedOver.Name}");
            Close();
        };
        events.UsedSkillEvent += skill => Used.Add($"skill {skill.Name}");
        events.UsedConsumableEvent += item =>
        {
            Used.Add($"item {item.Name}");
            Consumed.AddOrIncrement(item.Name, 1);
        };
        events.ItemEvent += (item, reason, isLost) =>
        {
            if (reason == "crafting" || (isLost && Robot.IsOnlyWorthGold(item)))
                Used.Add($"item {item.Name}");
        };
        events.EquippedItemEvent += (item, _) => Used.Add($"item {item.Name}");
        events.PartyGainedNewItemEvent += item => Found.Add(item.Name);
        events.PartyGainedNewItemEvent += item =>
        {
            if (BattleManager.Instance is { InBattle: true })
                Spoils.Add(new(QuestNow ?? Entries.LastOrDefault()?.Quest ?? "", item.Name, item.IsEquippable, Robot.IsWanted(item)));
        };
        events.BattleOverEvent += NoteBoss;
        events.BattleOverEvent += (rounds, _) => FightLengths.Add(new(Party.Current.LevelAvg, rounds, (Minutes * 60) - _began, _monstersActed));
        BattleEvents.Current.Begun += () => (_began, _monstersActed) = (Minutes * 60, 0);
        BattleEvents.Current.TurnStarted += character => _turnBegan = character is MonsterCharacter ? Minutes * 60 : null;
        BattleEvents.Current.TurnEnded += _ => _monstersActed += _turnBegan is { } since ? (Minutes * 60) - since : 0;
        events.BattleOverEvent += NoteDefeat;
        events.BattleOverEvent += NoteSpared;
        events.KilledMonsterEvent += monster => Used.Add($"monster {monster.Name}");
        events.GoldGainedEvent += NoteFriend;
        events.GoldGainedEvent += gain => (gain.Amount > 0 ? Earned : Spent).AddOrIncrement(gain.SourceType, Math.Abs(gain.Amount));
    }

    private static string? QuestNow => QuestBook.Current.CurrentQuest?.Name;

    /// <summary>Since the beginning.</summary>
    public double Minutes => (_scene.Clock.Real + _thought) / 60;

    public List<Entry> Entries { get; } = [];

    /// <summary>Skills and items in action, beaten monsters and entered rooms: "skill HotTake", "monster Boar".</summary>
    public HashSet<string> Used { get; } = [];

    /// <summary>Items by name.</summary>
    public HashSet<string> Found { get; } = [];

    /// <summary>What won fights left.</summary>
    public List<Spoil> Spoils { get; } = [];

    /// <summary>Items that a shop had, by name.</summary>
    public HashSet<string> Offered { get; } = [];

    /// <summary>What would have done somebody good when it lay in a shop or in the bag, whether or not there was gold for it.</summary>
    public HashSet<string> Tempting { get; } = [];

    /// <summary>What shops had for the party, each time that it came with gold to spend.</summary>
    public List<ShopVisit> ShopVisits { get; } = [];

    /// <summary>Things that the party knows how to make, by name.</summary>
    public HashSet<string> Learnt { get; } = [];

    /// <summary>What was eaten, read and thrown, and how often.</summary>
    public Dictionary<string, int> Consumed { get; } = [];

    /// <summary>Minutes by what was open.</summary>
    public Dictionary<string, double> Screens { get; } = [];

    /// <summary>What the player turned to, and in the middle of what.</summary>
    public Dictionary<string, int> Interruptions { get; } = [];

    /// <summary>Gold by its source.</summary>
    public Dictionary<string, int> Earned { get; } = [];

    public Dictionary<string, int> Spent { get; } = [];

    /// <summary>When each friend joined, and for what price.</summary>
    public List<string> Friends { get; } = [];

    /// <summary>Who was beaten by whom.</summary>
    public List<string> Defeats { get; } = [];

    /// <summary>Healthy members whom a single blow felled: who, how healthy, and who was there.</summary>
    public List<string> Felled { get; } = [];

    /// <summary>Fights against somebody with a name, and how near the party came to falling.</summary>
    public List<BossFight> BossFights { get; } = [];

    /// <summary>What the party had left after each fight that it won.</summary>
    public List<Leftovers> Spared { get; } = [];

    /// <summary>How long each fight took, so that late ones can be compared with early ones.</summary>
    public List<FightLength> FightLengths { get; } = [];

    public void Think(double seconds) => _thought += seconds;

    public void Read(string text) => _thought += text.Length / LettersPerSecond;

    private void Note(BattleTelemetry battle)
    {
        if (Entries is [.., var quest])
            quest.Fights.Add(battle);
    }

    /// <summary>Looks at what can't be heard of.</summary>
    internal void Look()
    {
        if (Journey.Current.CurrentPlace is Dungeon { CurrentRoom.DungeonEvents: var waiting })
            Used.UnionWith(waiting.Select(static one => $"room {one}"));
        if (ScreenHelper.Instance.CurrentPanelState == PanelStates.Rest)
            _sinceNight = 0;
        var party = Party.Current.Players.Values;
        var health = party.Sum(static member => member.IsDead ? 0 : member.HpTarget) / Math.Max(1f, party.Sum(static member => member.MaxHP));
        if (BattleManager.Instance is not { InBattle: true })
        {
            (_worst, _before) = ((1, 0), (health, party.Count(static member => !member.IsDead)));
            return;
        }

        NoteFelled(party);
        _worst.Health = Math.Min(_worst.Health, health);
        _worst.Fallen = Math.Max(_worst.Fallen, party.Count(static member => member.IsDead));
    }

    private void NoteFelled(IEnumerable<PlayerCharacter> party)
    {
        foreach (var member in party)
        {
            if (member.IsDead && _health.GetValueOrDefault(member) >= Healthy * member.MaxHP && BattleManager.Instance is { } battle)
            {
                var enemies = string.Join(", ", EnemiesIn(battle).Select(static monster => monster.Name).Distinct());
                Felled.Add($"{member.CharacterClass.ClassName} {member.Level} with {_health[member]} health, {QuestNow ?? "no quest"}: {enemies}");
            }

            _health[member] = member.IsDead ? 0 : member.HpTarget;
        }
    }

    private void NoteFriend(CurrencyEventData gold)
    {
        if (gold.SourceType != "add_player")
            return;
        var friend = gold.SourceId.Replace("add_player_", "", StringComparison.Ordinal);
        Friends.Add(FormattableString.Invariant($"{friend} for {Math.Abs(gold.Amount)} in minute {Minutes:0} at level {Party.Current.LevelAvg}"));
    }

    private static IEnumerable<MonsterCharacter> EnemiesIn(BattleManager battle) =>
        battle.KilledMonsters.Concat(MonsterManager.Current.GetAllMonsters(includingDead: false)).Distinct();

    private void NoteBoss(int rounds, bool isWon)
    {
        if (BattleManager.Instance is { } battle && EnemiesIn(battle).FirstOrDefault(static monster => monster.IsElite) is { } boss)
            BossFights.Add(new(boss.Name, QuestNow ?? "", rounds, (Minutes * 60) - _began, isWon, _before.Health, _worst.Health, _worst.Fallen));
    }

    private void NoteDefeat(int rounds, bool isWon)
    {
        if (isWon || BattleManager.Instance is not { } battle)
            return;
        var enemies = EnemiesIn(battle).Select(static monster => $"{monster.Name} {monster.Level}");
        var party = Party.Current.Players.Values.Select(static member => $"{member.CharacterClass.ClassName} {member.Level}");
        Defeats.Add($"{QuestNow ?? "no quest"} in {Journey.Current.Place}, {rounds} rounds, {_before.Standing} standing "
            + $"with {100 * _before.Health:0} % health: {string.Join(", ", party)} against {string.Join(", ", enemies)}");
    }

    private void NoteSpared(int rounds, bool isWon)
    {
        var party = Party.Current.Players.Values;
        if (isWon && party.Any())
            Spared.Add(new(party.Average(static member => member.IsDead ? 0 : member.HpTarget / (float)member.MaxHP), party.Average(ManaOf),
                party.Where(static member => member.CharacterClass.Mind > 2).Select(ManaOf).DefaultIfEmpty(-1).Average(), ++_sinceNight));

        static float ManaOf(PlayerCharacter member) => member.MpTarget / (float)Math.Max(1, member.MaxMP);
    }

    /// <summary>Minutes in which the party searched or made things: nobody asked for that.</summary>
    private double Leisure => Screens.GetValueOrDefault($"{PanelStates.Search}") + Screens.GetValueOrDefault($"{PanelStates.Crafting}");

    // What happens between two quests belongs to the one before; a new try belongs to the first.
    private void Begin(string quest)
    {
        if (Entries is [.., var last] && last.Quest == quest)
            return;
        Learnt.UnionWith(GameLibrary.Instance.Recipes.Where(Workshop.Knows).SelectMany(static recipe => recipe.Results).Select(static result => result.Name));
        Close();
        Entries.Add(new(quest, Minutes) { Leisure = Leisure, LevelBefore = Party.Current.LevelAvg, Level = Party.Current.LevelAvg });
    }

    private void Close()
    {
        if (Entries is not [.., var last])
            return;
        last.Minutes = Minutes - last.Start - (Leisure - last.Leisure);
        (last.Level, last.Gold) = (Party.Current.LevelAvg, SaveManager.Shared?.Gold ?? 0);
    }

    /// <summary>Shares, 0 to 1.</summary>
    /// <param name="CastersMana">Of those who live by it; below 0 when there are none.</param>
    /// <param name="Fights">Won since the last night, this one included.</param>
    public sealed record Leftovers(float Health, float Mana, float CastersMana, int Fights);

    /// <param name="IsWanted">Somebody at the table would rather wear it than what he has.</param>
    public sealed record Spoil(string Quest, string Item, bool CanBeWorn, bool IsWanted);

    /// <param name="Useful">Things to wear that are better than what somebody has.</param>
    /// <param name="Payable">As many of them as could be had at once.</param>
    public sealed record ShopVisit(string Quest, string Place, int Level, int Useful, int Payable);

    /// <param name="Seconds">Of a person, with all looking and deciding.</param>
    /// <param name="WaitingSeconds">In which monsters acted.</param>
    public sealed record FightLength(int Level, int Rounds, double Seconds, double WaitingSeconds);

    /// <param name="Seconds">Of a person.</param>
    /// <param name="HealthBefore">The party's, 0 to 1.</param>
    /// <param name="Health">Its least during the fight.</param>
    /// <param name="Fallen">How many lay on the floor at the same time.</param>
    public sealed record BossFight(string Boss, string Quest, int Rounds, double Seconds, bool IsWon, float HealthBefore, float Health, int Fallen);

    /// <summary>One quest, from its first word to the next quest.</summary>
    public sealed class Entry(string quest, double start)
    {
        public string Quest => quest;

        /// <summary>In minutes since the beginning.</summary>
        public double Start => start;

        /// <summary>Without what the party did for itself.</summary>
        public double Minutes { get; set; }

        internal double Leisure { get; init; }

        public int LevelBefore { get; init; }

        public int Level { get; set; }

        public int Gold { get; set; }

        public List<BattleTelemetry> Fights { get; } = [];

        public int Wins => Fights.Count(static fight => fight.Outcome == Won);

        /// <summary>Those that the quest asked for, the party's own ones left out.</summary>
        public IEnumerable<BattleTelemetry> NeededFights => Fights.Where(static fight => fight.Type != "custom");

        public override string ToString() => FormattableString.Invariant(
            $"{Start,6:0.0} {Minutes,5:0.0}  {LevelBefore,2}-{Level,-2}  {Wins,3}/{Fights.Count,-3} {Gold,7}  {Quest}");
    }
}
