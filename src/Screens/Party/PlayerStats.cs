/*
 * Builds the panel of one party member once, in its constructor, and afterwards only refills it.
 * SetCharacter remembers the member and passes it on to bars, skills, numbers and portrait;
 * UpdateStats and UpdateSkills read that remembered member and do nothing without one. Between
 * Activated and Deactivated a change of level fills the panel again through the same path. The
 * layout decides which parts exist and where they stand.
 */
namespace FiveChairs.Screens;

/// <summary>
/// All that is known of one party member: portrait, bars, attributes, numbers and skills, and a page that explains what is chosen.
/// Character sheets let one improve skills with it; whoever makes a new member sees a preview.
/// </summary>
public sealed partial class PlayerStats : Component
{
    private readonly StatsLayout _layout;
    private readonly bool _isSheet;
    private readonly PortraitStage? _portrait;
    /// <summary>
    /// Three attributes at 0 to 2, then five numbers from 3 on. DescribeStat and the focus ways go
    /// by these places, so the order of the calls in the constructor matters.
    /// </summary>
    private readonly List<StatCell> _cells = [];
    private readonly StatCell _body;
    private readonly StatCell _senses;
    private readonly StatCell _mind;
    private readonly StatCell _attack;
    private readonly StatCell _aggro;
    private readonly StatCell _initiative;
    private readonly StatCell _critical;
    private readonly StatCell _damageResistance;
    /// <summary>
    /// Null until the first SetCharacter and again after Deactivated.
    /// </summary>
    private PlayerCharacter? _charSelected;

    /// <param name="isSheet">Of a member, not of a preview: with levels, experience, and a way to improve skills.</param>
    /// <param name="layout">The small one comes with a portrait.</param>
    public PlayerStats(bool isSheet, StatsLayout? layout = null)
    {
        (_isSheet, _layout) = (isSheet, layout ?? StatsLayout.Small);
        // In the wide layout this stays null, hence the conditional calls in SetCharacter.
        if (!_layout.IsWide)
            _portrait = Add(new PortraitStage(isSheet) { Position = new(-163, 53) });
        Bars = Add(new VitalBars(_layout, hasExperience: isSheet));
        foreach (var (middle, height) in _layout.Strips)
            Add(Skin.Frame(Skin.Inset, _layout.Right - _layout.Left, height)).Position = new((_layout.Left + _layout.Right) / 2, middle);
        _body = AddAttribute("Body", "icon_body", "die-body", 0);
        _senses = AddAttribute("Senses", "icon_senses", "die-senses", 1);
        _mind = AddAttribute("Mind", "icon_mind", "die-mind", 2);
        // The last argument picks the place in the layout's Numbers, not in _cells: attack is 0
        // there but 3 among the cells.
        _attack = AddNumber("Attack", "stat_damage", 0);
        _aggro = AddNumber("Aggro", "stat_threat", 1);
        _initiative = AddNumber("Initiative", "stat_initiative", 2);
        _critical = AddNumber("Critical", "stat_critical", 3);
        _damageResistance = AddNumber("DamageResistance", "stat_armor", 4);
        if (_layout.IsWide)
        {
            // Between the attributes, which begin at 82, and the upper row of numbers, which ends
            // at 72; the next one runs below the lower row.
            AddLine(76);
            AddLine(15);
        }

        AddSkills();
        AddPage();
    }

    public VitalBars Bars { get; }

    public override void Activated() => Character.Events.LevelChanged += UpdateLevel;

    public override void Deactivated()
    {
        // Must mirror Activated, or the event would go on calling a panel that is put away.
        Character.Events.LevelChanged -= UpdateLevel;
        _charSelected = null;
        Bars.Show(null);
    }

    /// <param name="visualFX">The player has just made a choice: what it changed moves.</param>
    public void SetCharacter(PlayerCharacter? character, bool visualFX)
    {
        // Null leaves the former member on show; only Deactivated forgets it.
        if (character is null)
            return;
        _charSelected = character;
        // A sheet clears the notice, since x & false is false; a preview leaves it as it was.
        character.LevelUpNotice &= !_isSheet;
        Bars.Show(character);
        // Reads _charSelected, so it has to come after the assignment; -1 keeps the chosen skill.
        UpdateSkills(-1);
        UpdateStats(visualFX);
        _portrait?.Show(character);
        if (visualFX)
            _portrait?.Hop();
    }

    public void UpdateStats(bool visualFX)
    {
        if (_charSelected is not { } member)
            return;
        _body.Show($"{member.BodyTotal}", visualFX);
        _senses.Show($"{member.SensesTotal}", visualFX);
        _mind.Show($"{member.MindTotal}", visualFX);
        // Compared as printed, so two values that read alike show once: 3 and 5 give "3-5", 4 and
        // 4 give "4".
        var (least, most) = (NumberText.Of(member.LeastAttack), NumberText.Of(member.AttackMax));
        _attack.Show(least == most ? most : $"{least}-{most}", visualFX);
        _aggro.Show(AggroOf(member), visualFX);
        _initiative.Show($"{member.Initiative}", visualFX);
        _critical.Show(Texts.Current.Language.Percent($"{member.CriticalChance}"), visualFX);
        _damageResistance.Show($"{member.ResistDamage}", visualFX);
    }

    /// <summary>How much it draws the enemies, with what a shield adds for as long as it holds, and its share of their attention.</summary>
    private static string AggroOf(PlayerCharacter member)
    {
        var isGuest = !Party.Current.Players.Values.Contains(member);
        var exposure = member.IsDead ? 0 : Helper.ShareOfAttacks(member, isGuest) * 100;
        // Each bonus is rounded before the sum, so 2.4 and 1.4 count as 3.
        var fromShields = member.Buffs.Where(static buff => buff.EndsOn == Buff.DeactivateCondition.DamageDepletesValue)
            .Sum(static buff => (int)MathF.Round(buff.GetBonus(SkillsEnum.Aggro, Condition.AttributeRollType.None)));
        // The total already holds the shields' part: 12 with 3 from shields reads "9+3". A sum of
        // zero or less shows the total alone.
        var aggro = fromShields < 1 ? $"{member.Aggro}" : $"{member.Aggro - fromShields}+{fromShields}";
        return $"{aggro} ({Texts.Current.Language.Percent($"{exposure:0}")})";
    }

    private void UpdateLevel(Character character)
    {
        // The event tells of any character, so others are passed over.
        if (character == _charSelected)
            SetCharacter(_charSelected, visualFX: false);
    }

    private StatCell AddAttribute(string stat, string sign, string die, int column)
    {
        var room = _layout.Attributes[column];
        AddCell(new StatCell(stat, _layout.IsWide ? "" : sign, room.Size, die) { Position = room.Centre });
        AddDivider(column, room);
        // Still the new cell, because a divider never enters _cells.
        return _cells[^1];
    }

    private StatCell AddNumber(string stat, string sign, int index)
    {
        var room = _layout.Numbers[index];
        AddCell(new StatCell(stat, sign, room.Size, isNamed: _layout.IsWide) { Position = room.Centre });
        AddDivider(index, room);
        return _cells[^1];
    }

    private void AddCell(StatCell cell)
    {
        // The count before adding is the index the cell is about to get.
        cell.Button.SetClickDelegate(nameof(DescribeStat), this, _cells.Count);
        cell.Button.SetMouseOverEnterDelegate(nameof(DescribeStat), this, _cells.Count);
        _cells.Add(Add(cell));
    }

    private void AddDivider(int column, Rect room)
    {
        // Stands on the left edge of its room, so the first column needs none.
        if (column > 0 && !_layout.IsWide)
            Add(new Sprite(Sprite.Plain, new(0.8f, room.Height - 11)) { Name = "Divider", Colour = Divider, Position = new(room.Left, room.Centre.Y) });
    }

    private void AddLine(float y) =>
        Add(new Sprite(Sprite.Plain, new(_layout.Right - _layout.Left, 0.8f))
        {
            Name = "Divider", Colour = Divider, Position = new((_layout.Left + _layout.Right) / 2, y),
        });
}
