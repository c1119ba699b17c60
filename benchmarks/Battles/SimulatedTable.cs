namespace FiveChairs.Battles;

/// <summary>A table that nobody looks at: battles run on it as fast as the machine allows.</summary>
internal sealed class SimulatedTable
{
    private const int MostRounds = 60;
    private const int MostFrames = 200_000;

    // Each turn has dice of its own, from this number on: no two battles may share them.
    private const int MostTurns = 1000;

    private readonly Scene _scene;
    private readonly GameConfiguration _configuration;
    private readonly TextFolder _texts;
    private readonly GameLibrary _library;
    private readonly BattleManager _battle;
    private readonly Dictionary<Character, float> _powers = [];
    private float _partyPower;
    private int _level;

    /// <param name="player">Who commands the party; a sensible player when nobody is named.</param>
    public SimulatedTable(string content, TextFolder texts, AutoPlayer? player = null)
        : this(GameConfiguration.Load(content), texts, new Lazy<GameLibrary>(() => GameLibrary.Load(new ContentFolder(content))), player)
    {
    }

    /// <summary>With the same rules as another, and nothing left of what happened there.</summary>
    public SimulatedTable(SimulatedTable other, AutoPlayer player)
        : this(other._configuration, other._texts, new(other._library), player)
    {
    }

    private SimulatedTable(GameConfiguration configuration, TextFolder texts, Lazy<GameLibrary> library, AutoPlayer? player)
    {
        (_configuration, _texts) = (configuration, texts);
        _scene = new Scene(new Dice(1));
        _scene.Provide(new Texts(texts));
        _scene.Provide(DelayManager.None);
        _scene.Provide(configuration);
        _library = _scene.Provide(library.Value);
        _scene.Provide(new GameManager());
        _scene.Provide<IBattleMenu>(player ?? new());
        _scene.Root.Add(new TableState());
        _battle = _scene.Root.Add(new BattleManager());
    }

    public static GameLibrary Library => GameLibrary.Instance;

    /// <summary>Which of the skills that can still grow gets the next point: by default, the one known least.</summary>
    public Func<IReadOnlyList<Skill>, Skill?> Learning { get; set; } = static open => open.MinBy(static skill => skill.LearntLevel);

    /// <summary>Seats a fresh party of this level, its skill points spent, in plain things that fit the level.</summary>
    public void Seat(int level, params IReadOnlyList<string> classes)
    {
        foreach (var old in Party.Current.Players.Values)
            old.Object.DestroyNow();
        Party.Current.Players.Clear();
        for (var chair = 0; chair < classes.Count; chair++)
        {
            var member = new PlayerCharacter
            {
                Name = $"Player {chair + 1}",
                CharacterClass = Library.PlayerClasses.Find(type => type.ClassName == classes[chair]) ?? throw new ArgumentException($"There is no class {classes[chair]}"),
                CharacterRace = Library.PlayerRaces[0],
            };
            member.PassiveSkill = null;
            member.Skills = [.. member.CharacterClass.Skills.Select(template => Learn(template, member))];
            _scene.Root.Add(member);
            Party.Current.Players[chair] = member;
            member.SeatIndex = chair;
            member.Initialize();
            member.Level = level;
            SpendPoints(member);
            Wear(member, ItemType.Weapon);
            Wear(member, ItemType.Armor);
            member.FullHeal();
        }

        (_level, _partyPower) = (level, BattleDifficulty.GetPartyPowerLevel());
    }

    public (int Health, int Armour) HealthAndArmour(int level, string type)
    {
        Seat(level, type);
        return (Party.Current.Players[0]!.MaxHP, Party.Current.Players[0]!.ResistDamage);
    }

    /// <summary>Nobody sleeps between the battles, though all wounds are dressed.</summary>
    public bool IsAwake { get; set; }

    /// <summary>All are well again, and these monsters stand on the table.</summary>
    private void Prepare(IEnumerable<Character> monsters)
    {
        foreach (var member in Party.Current.Players.Values)
        {
            // Nobody learns from one battle for the next.
            member.GainedXP = 0;
            member.Level = _level;
            member.Experience = 0;
            member.IsDead = false;
            var mana = member.MpTarget;
            member.FullHeal();
            if (IsAwake)
                member.SetMana(mana, instant: true);
        }

        var formation = MonsterManager.Current;
        formation.Reset();
        foreach (var monster in monsters)
            formation.AddMonster(monster);
        formation.UpdateAllPositions(sort: true);
    }

    /// <summary>One battle from full health; its outcome and how many rounds it took.</summary>
    public (BattleOutcome Outcome, int Rounds) Fight(IEnumerable<Character> monsters, int seed)
    {
        _scene.Dice.Reseed(seed);
        _battle.Seed = seed * MostTurns;
        Prepare(monsters);
        _battle.StartBattle(0);
        for (var frames = 0; _battle.InBattle; frames++)
        {
            if (frames > MostFrames)
                throw new InvalidOperationException($"The battle is stuck in round {_battle.Initiative.RoundNumber} with {_battle.ActiveCharacter}, seed {seed}");
            if (_battle.Initiative.RoundNumber > MostRounds)
            {
                _battle.StopAll();
                _battle.InBattle = false;
                break;
            }

            Skip();
        }

        return (_battle.Outcome, _battle.Initiative.RoundNumber);
    }

    /// <summary>The share of the party's strength that these monsters have; 1 is even.</summary>
    public float PowerOf(IEnumerable<Character> monsters) => monsters.Sum(PowerOf) / _partyPower;

    private float PowerOf(Character template)
    {
        if (_powers.TryGetValue(template, out var known))
            return known;
        var monster = (MonsterCharacter)template.Copy();
        monster.InitializeMonster();
        return _powers[template] = monster.PowerLevel;
    }

    private static Skill Learn(Skill template, Character member)
    {
        var skill = template.Copy();
        skill.Caster = member;
        return skill;
    }

    // Thinkers cast spells, and wear what helps them.
    private static void Wear(PlayerCharacter member, ItemType type)
    {
        var isCaster = member.CharacterClass.Mind >= member.CharacterClass.Body;
        var best = Library.Items.FindAll(item => item.ItemType == type && item.CanBeLoot([type], member.Level, false))
            .OrderByDescending(item => isCaster && item.GetIntAttribute(ItemAttributeType.SpellDamageBonus) > 0)
            .ThenByDescending(static item => item.ItemLevel)
            .FirstOrDefault();
        if (best is not null)
            member.Equip(best.Copy(), -1);
    }

    private void SpendPoints(PlayerCharacter member)
    {
        while (member.AvailableSkillPoints > 0
            && Learning(member.Skills.FindAll(static skill => !skill.IsMaxLevel)) is { } next
            && member.UpgradeSkill(next))
        {
        }
    }

    // Pauses take no time: the clock jumps to the moment when something goes on.
    private void Skip()
    {
        var wait = _scene.Routines.NextGameSecond() - _scene.Clock.Game;
        _scene.Frame(wait is > 0 and var seconds ? (float)seconds : 0.001f);
    }
}
