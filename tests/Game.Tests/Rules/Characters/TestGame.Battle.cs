namespace FiveChairs.Game.Tests;

/// <summary>
/// The battle table: seats members and monsters, lets one act on another and reads what came of it. Nothing is drawn and
/// pauses take no time.
/// </summary>
public sealed partial class TestGame
{
    private readonly List<string> _floaters = [];
    private GameManager? _table;

    /// <summary>What rose from the combatants, in order: "-12", "DODGE".</summary>
    public IReadOnlyList<string> Floaters => _floaters;

    public GameManager Table => _table ??= SetTable();

    public BattleManager Battle => (Table, BattleManager.Instance).Instance!; // set with the table

    public GameLibrary Library => (Table, GameLibrary.Instance).Instance;

    /// <summary>Seats a party member on the next free chair. Each attribute is its total.</summary>
    public PlayerCharacter Member(string name = "Mira", int level = 1, int body = 5, int senses = 5, int mind = 5)
    {
        _ = Table;
        var chair = Enumerable.Range(0, 5).First(i => !Party.Current.Players.ContainsKey(i));
        var member = new PlayerCharacter { Name = name, BaseLevel = level, Body = body - 2, Senses = senses - 2, Mind = mind - 2 };
        Scene.Root.Add(member);
        member.Initialize();
        Party.Current.Players[chair] = member;
        member.SeatIndex = chair;
        Rest(member);
        return member;
    }

    /// <summary>Seats a member of a real class, with all its skills at a level that suits its own.</summary>
    public PlayerCharacter Member(CharacterClass type, int level)
    {
        var member = Member(type.Name, level);
        member.CharacterClass = type;
        foreach (var template in type.Skills)
        {
            var skill = template.Copy();
            skill.Caster = member;
            skill.LearntLevel = Math.Min(skill.MaxLevel, 1 + (level / 4));
            member.Skills.Add(skill);
        }

        Rest(member);
        return member;
    }

    /// <summary>Lays the real content on the table.</summary>
    public GameLibrary UseContent()
    {
        _ = Table;
        var content = new ContentFolder(ContentFolder);
        var library = Scene.Provide(GameLibrary.Load(content));
        Assert.Empty(content.Problems);
        return library;
    }

    /// <summary>Lets all at the table fight until one side is beaten; answers the rounds. Pauses are skipped.</summary>
    public int Fight()
    {
        var order = Battle.Initiative;
        order.Reset();
        order.AddCharacters(Party.Current.GetAllCharacters());
        order.Roll();
        while (Party.Current.PlayersAlive() > 0 && MonsterManager.Current.MonstersAlive > 0 && order.RoundNumber < 200)
        {
            order.NextTurn();
            var turn = Run(order.CharWithTurn!.PlayCharacterTurn()); // somebody on each side can act
            Skip(() => turn.IsDone && Battle.ResolvingSummons == 0, $"the turn of {order.CharWithTurn}");
        }

        return order.RoundNumber;
    }

    private void Skip(Func<bool> condition, string what)
    {
        for (var frames = 0; !condition(); frames++)
        {
            Assert.True(frames < 10_000, $"Waited for {what}.");
            Scene.Frame(Scene.Routines.NextGameSecond() - Scene.Clock.Game is > 0 and var wait ? (float)wait : 0.01f);
        }
    }

    /// <summary>Seats a monster in the next free slot.</summary>
    public MonsterCharacter Monster(string name = "Rat", int level = 1, int body = 1, int senses = 0, int mind = 1, Action<MonsterCharacter>? more = null)
    {
        var template = new MonsterCharacter { Name = name, BaseLevel = level, Body = body, Senses = senses, Mind = mind };
        more?.Invoke(template);
        return Monster(template);
    }

    public MonsterCharacter Monster(MonsterCharacter template)
    {
        _ = Table;
        Assert.NotEqual(-1, MonsterManager.Current.AddMonster(template));
        var monster = MonsterManager.Current.LastAddedMonster!; // just added
        Rest(monster);
        return monster;
    }

    /// <summary>Puts a ring on somebody.</summary>
    public static void Wear(Character member, params List<ItemAttribute> attributes)
    {
        var item = new Item { Name = $"Ring {member.EquippedItemsCount}", ItemType = ItemType.Trinket, OwnAttributes = attributes };
        member.Equipment.EquipItem(item, -1, load: true, fromInventory: false);
        member.Equipment.NotifyOfEquipmentChange(true);
    }

    /// <summary>Makes somebody suffer.</summary>
    public Condition Inflict(Character victim, Condition.ConditionType type, int level = 1, int damage = 0, int turns = 3)
    {
        _ = Table;
        Condition.Create(victim, new Condition { Name = type.ToString(), Type = type, BaseDamage = damage, Timer = turns }, level);
        return victim.Conditions.Find(condition => condition.Type == type)!; // else the test fails where it uses it
    }

    /// <summary>A plain weapon attack, to its end.</summary>
    public void Attack(Character attacker, Character victim) =>
        Finish(attacker.AttackTarget(victim, 1, 0, "", "", basicAttack: true));

    /// <summary>Uses a skill on somebody, to its end.</summary>
    public void Use(Skill skill, Character on)
    {
        skill.Caster!.Target = on; // skills of the table have a caster
        Finish(skill.UseSkill());
    }

    /// <summary>Plays one turn to its end; a party member needs <see cref="Command"/>.</summary>
    public void Turn(Character character) => Finish(character.PlayCharacterTurn());

    /// <summary>What the party members do when their menu opens.</summary>
    public void Command(Action<PlayerCharacter> command) => Scene.Provide<IBattleMenu>(new Commander(command));

    private static void Rest(Character character)
    {
        character.UpdateStats();
        character.SetHealth(character.MaxHP, instant: true);
        character.SetMana(character.MaxMP, instant: true);
    }

    private GameManager SetTable()
    {
        if (Scene.Find<Texts>() is null)
            Scene.Provide(new Texts(ContentTexts));
        Scene.Provide(DelayManager.None);
        Scene.Provide(new GameLibrary());
        Scene.Provide<ICombatLabels>(new Reader(_floaters));
        _table = Scene.Provide(new GameManager());
        Scene.Root.Add(new MasterManager());
        Scene.Root.Add(new BattleManager { InBattle = true });
        return _table;
    }

    private sealed class Reader(List<string> floaters) : ICombatLabels
    {
        public void Show(Character character, FloaterInfo floater) => floaters.Add(floater.Text);
    }

    private sealed class Commander(Action<PlayerCharacter> command) : IBattleMenu
    {
        public void Open(PlayerCharacter member) => command(member);

        public void Close()
        {
        }

        public void Disable()
        {
        }

        public void SkillMenu()
        {
        }

        public void ItemUseEnded()
        {
        }
    }
}
