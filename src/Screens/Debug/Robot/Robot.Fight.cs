/*
 * Plays a battle through its buttons, one step for each call of Fight, which decides by what is
 * open on the screen. A command takes several calls: the first leaves its target in _aim and
 * perhaps an item in _medicine, and later ones find the prompt or the item list open and finish in
 * Aim or TakeMedicine. _tried and _hasEaten hold for one turn and keep the robot from trying the
 * same thing over and over.
 */
namespace FiveChairs.Screens;

// The commands of a battle, given by its buttons.
public sealed partial class Robot
{
    private const float BadlyHurt = 0.4f;

    private readonly HashSet<Skill> _tried = [];
    /// <summary>
    /// Member and round together, so the same member in the next round counts as a new turn.
    /// </summary>
    private (Character? Member, int Round) _turn;
    private Character? _aim;
    private Item? _medicine;
    private bool _hasEaten;

    private bool Fight()
    {
        if (Screens.CurrentPanelState == PanelStates.UseItem)
            return TakeMedicine();
        if (Seen<PlayerBattleScreen>() is not { ActivePlayer: { } member } menu)
            return CloseExplanation();
        if (ITargetPrompt.Current is { IsShown: true })
            return Aim();
        // A chosen skill may wait to be confirmed; this comes before the menu is asked for a new
        // command.
        if (menu.IsSkillConfirmWindowActive)
            return Press("Activate");
        if (!menu.IsChoosing)
            return CloseExplanation();

        var turn = (member, BattleManager.Instance?.Initiative.RoundNumber ?? 0);
        if (_turn != turn)
        {
            _tried.Clear();
            _hasEaten = false;
        }

        _turn = turn;
        // Rolled again whenever the menu waits for a command, so both ways can occur within one
        // turn. IsHumble leaves only the considered one.
        return IsHumble || Dice.Looks.Next(0, 2) == 0 ? CommandWell(member) : CommandAnyhow(member);
    }

    private bool CommandWell(PlayerCharacter member)
    {
        var (skill, aim) = AutoPlayer.Choose(member, _tried);
        // An item goes before the skill unless that skill heals or revives. The first choice that
        // succeeds has set _aim and _medicine, and || keeps the next ones from overwriting them.
        if (skill is not { Heal: > 0 } and not { Resurrect: true } && !_hasEaten && (ChooseMedicine(member) || ChooseThrowable(member, aim) || ChooseSnack(member)))
        {
            // Set before the press, so that if the item cannot be used, the next call goes on to a
            // skill or a blow.
            _hasEaten = true;
            return Press("UseItems button");
        }

        return skill is null && aim is null ? Press("Defend button") : Command(member, skill, aim);
    }

    private bool CommandAnyhow(PlayerCharacter member)
    {
        var skills = member.Skills.FindAll(skill => skill.IsActivable && !_tried.Contains(skill) && member.CanUseSkill(skill));
        var skill = Dice.Looks.Next(0, 3) == 0 && skills.Count > 0 ? Dice.Looks.Pick(skills) : null;
        return Command(member, skill, null);
    }

    private bool Command(PlayerCharacter member, Skill? skill, Character? aim)
    {
        _aim = aim;
        if (skill is not null)
        {
            // Noted before the press: a skill whose button or target fails is not picked at random
            // again in this turn, and AutoPlayer.Choose is told of it.
            _tried.Add(skill);
            // Buttons are numbered from 1 over the skills that can be activated. If the second of
            // three skills cannot be, the third has button 2.
            return Press($"Skill button {member.Skills.FindAll(static known => known.IsActivable).IndexOf(skill) + 1}");
        }

        // What a sheet or a note covers may be reached in another way.
        return MonsterManager.Current.GetTargetableMonsterSlots().Count > 0 ? Press("Attack button") : Press("Defend button");
    }

    private bool Aim()
    {
        var prompt = _scene.Find<PlayerChooseTarget>();
        var monsters = MonsterManager.Current.GetTargetableMonsterSlots();
        var seats = HUD.Instance?.PlayerButtons ?? [];
        // A friend chosen beforehand is the only one tried; if that seat cannot be pressed, the
        // command is cancelled.
        if (_aim is PlayerCharacter friend && prompt is { AimsAtParty: true } && prompt.CanPick(friend))
            return Press(seats.ElementAtOrDefault(friend.SeatIndex)) || Press("Cancel");
        if (prompt is { AimsAtMonsters: true } && monsters.Count > 0)
        {
            // The wanted monster may be out of reach or none may be wanted; then a random one is
            // taken, and after a failed press the others are tried in turn.
            var place = monsters.Find(place => place.Monster == _aim) ?? Dice.Looks.Pick(monsters);
            if (Press(place.Button) || monsters.Exists(any => Press(any.Button)))
                return true;
        }

        // Takes the first seat whose member may be picked, or cancels, so that the prompt does not
        // hold up the fight.
        return (prompt is { AimsAtParty: true } && seats.Where((_, seat) => Party.Current.Players[seat] is { } member && prompt.CanPick(member)).Any(seat => Press(seat))) || Press("Cancel");
    }

    /// <summary>Something for whoever needs it most, if the bag has it.</summary>
    private bool ChooseMedicine(PlayerCharacter member)
    {
        _medicine = null;
        var fallen = Party.Current.Players.Values.FirstOrDefault(static friend => friend is { IsDead: true, IsFeared: false });
        // The fallen come first, then whoever is hurt worst, then the ill; a step without a
        // fitting item passes on to the next.
        if (fallen is not null && Best(static item => item.GetIntAttribute(ItemAttributeType.Resurrect)) is { } salts)
        {
            (_aim, _medicine) = (fallen, salts);
            return true;
        }

        // Compares shares and not points: 12 of 60 (0.2) comes before 10 of 25 (0.4). The cast
        // keeps the division from being cut to whole numbers.
        var hurt = Party.Current.Players.Values.Where(static friend => friend is { IsDead: false, IsFeared: false }).MinBy(static friend => friend.HpTarget / (float)friend.MaxHP);
        if (hurt is not null && hurt.HpTarget <= BadlyHurt * hurt.MaxHP && Best(item => CanReach(item) ? item.GetIntAttribute(ItemAttributeType.Heal) : 0) is { } food)
        {
            (_aim, _medicine) = (hurt, food);
            return true;
        }

        // Picks, for the first friend who can be helped, the item that lifts most of that friend's
        // conditions. If nobody can be, the default pair sets _aim and _medicine back to null.
        var ill = Party.Current.Players.Values.Where(static friend => friend is { IsDead: false, IsFeared: false })
            .Select(static friend => (Friend: friend, Cure: Best(item => item.RemoveConditions.Count(friend.HasCondition)))).FirstOrDefault(static one => one.Cure is not null);
        (_aim, _medicine) = (ill.Friend, ill.Cure);
        return ill.Cure is not null;

        // An item that works on its user helps only if the hurt one is the member whose turn it
        // is.
        bool CanReach(Item item) => item.TargetType != ItemTargetType.TargetSelf || hurt == member;
    }

    /// <summary>
    /// Gives the usable battle item of the highest worth, or null when none is worth more than 0,
    /// so a worth of 0 rules an item out.
    /// </summary>
    private static Item? Best(Func<Item, float> worth) => Bag.Current.ItemInventory.Keys
        .Where(item => item is { ItemType: ItemType.Usable, UsableInsideBattle: true } && worth(item) > 0).MaxBy(worth);

    /// <summary>Something to throw that does more than a blow, at somebody who stands more than one.</summary>
    private bool ChooseThrowable(PlayerCharacter member, Character? aim)
    {
        // The mean damage of a plain attack: 6 for 4 to 8. A victim with less than twice that,
        // here 12, is not worth an item.
        var blow = (member.AttackMin + member.AttackMax) / 2f;
        var victim = aim as MonsterCharacter ?? MonsterManager.Current.GetAllTargetableMonsters().MaxBy(static monster => monster.HpTarget);
        if (victim is null || victim.HpTarget < 2 * blow || Best(Worth) is not { } bomb)
            return false;
        (_aim, _medicine) = (victim, bomb);
        return true;

        float Worth(Item item)
        {
            if (item.TargetType != ItemTargetType.TargetEnemies)
                return 0;
            // A range of 1 hits up to three monsters, but no more than are alive.
            var hit = Math.Min(1 + (2 * item.GetIntAttribute(ItemAttributeType.Range)), MonsterManager.Current.MonstersAlive);
            // Each condition counts as 0.7 of a blow, and the blow given up is taken off. With a
            // blow of 6, three hit, 4 damage and one condition: 3 * (4 + 4.2) - 6 = 18.6.
            return (hit * (item.GetIntAttribute(ItemAttributeType.DealDamage) + (blow * 0.7f * item.PassiveConditions.Count))) - blow;
        }
    }

    /// <summary>Before a long fight, something that makes strong.</summary>
    private bool ChooseSnack(PlayerCharacter member)
    {
        // Limited to the first round and to fights with an elite monster that can be targeted. The
        // price then serves as worth, so the dearest fitting item is taken.
        if (BattleManager.Instance?.Initiative.RoundNumber > 1 || !MonsterManager.Current.GetAllTargetableMonsters().Exists(static monster => monster.IsElite))
            return false;
        (_aim, _medicine) = (member, Best(static item => item is { TargetType: ItemTargetType.TargetParty, Duration: > 0 } or { TargetType: ItemTargetType.TargetSelf, ForceCombatOnly: true } ? item.Price : 0));
        return _medicine is not null;
    }

    private bool TakeMedicine()
    {
        if (ITargetPrompt.Current is { IsShown: true })
            return Aim();
        var rows = _scene.Root.AllBelow<ListRow>(hiddenToo: false).Where(static row => row.Button.IsEnabled).ToList();
        var wanted = rows.Find(row => row.Name == $"Item {_medicine?.Name}");
        // If the wanted row is missing or cannot be pressed, Escape leaves the list; _hasEaten
        // then keeps CommandWell from opening it again in this turn.
        return PressInList(wanted?.Button) || Strike(Key.Escape, "leave the consumables");
    }

    // A note over the table waits to be read.
    private bool CloseExplanation() => HUD.Instance?.TerrainEffectHud is { IsDescriptionOpen: true } && Strike(Key.Escape, "close the explanation");
}
