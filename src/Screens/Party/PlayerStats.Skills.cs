using System.Numerics;

namespace FiveChairs.Screens;

// The row of skills: what person and race bring first, then what the class can learn.
public sealed partial class PlayerStats
{
    /// <summary>The friend's gift and the people's; the skills of the class follow.</summary>
    public const int Passives = 2;

    private const int Actives = 5;
    private const int Attributes = 3;

    private static readonly Colour Divider = Colour.Hex("DCC193");

    private readonly List<SkillSlot> _skillsBtns = [];
    private readonly List<Skill?> _skills = [];
    private readonly Sprite _pointsTag = Skin.Frame("ui-tag-gold", 0, 17);
    private readonly Line _pointsLabel = new() { Position = new(0, 0.5f) };

    /// <summary>-1 while something else is explained.</summary>
    public int SelectedSkill { get; private set; } = -1;

    /// <summary>The player chose a skill.</summary>
    public event Action? SkillChosen;

    /// <summary>The page tells of something else, so the button that improves may have come or gone.</summary>
    public event Action? PageChanged;

    /// <summary>The buttons of the skills and of all numbers that explain themselves.</summary>
    public IEnumerable<SimpleButton> Buttons =>
    [
        .. _skillsBtns.Where(static slot => slot.Active).Select(static slot => slot.Button),
        .. _cells.Select(static cell => cell.Button),
    ];

    /// <summary>Keys lead down to the button that improves, or past it to this one, and back up.</summary>
    public void LeadDownTo(SimpleButton button)
    {
        foreach (var slot in _skillsBtns)
            FocusWay.From(slot.Button).Down = UpgradeSkillButton;
        var improve = FocusWay.From(UpgradeSkillButton);
        improve.Down = improve.Left = button;
        var way = FocusWay.From(button);
        (way.Up, way.Right) = (_skillsBtns[0].Button, _skillsBtns[Passives].Button);
        if (!_isSheet)
            return;
        // What stands below the portrait lies to the left of all lines.
        foreach (var first in (SimpleButton[])[_cells[0].Button, _cells[Attributes].Button, _skillsBtns[0].Button])
            FocusWay.From(first).Left = button;
    }

    /// <summary>And from these to the button that improves, else to what the page tells of.</summary>
    public void LeadInFrom(IEnumerable<SimpleButton> buttons)
    {
        var goal = UpgradeSkillButton is { Active: true, IsEnabled: true } ? UpgradeSkillButton : _skillsBtns[Math.Max(SelectedSkill, 0)].Button;
        foreach (var button in buttons)
            FocusWay.From(button).Right = goal;
    }

    /// <summary>And up from the three attributes to the arrows that lead to the neighbours.</summary>
    public void LeadUpTo(IReadOnlyList<SimpleButton> arrows) =>
        (FocusWay.From(_cells[0].Button).Up, FocusWay.From(_cells[2].Button).Up) = (arrows[0], arrows[1]);

    private bool HasPoints => _isSheet && _charSelected is { AvailableSkillPoints: > 0 };

    /// <summary>Shows the skills anew, with this one chosen; -1 keeps the choice.</summary>
    public void UpdateSkills(int skillIndex)
    {
        if (_charSelected is not { } member)
            return;
        _skills.Clear();
        _skills.AddRange([member.PassiveSkill, member.PassiveRaceSkill, .. member.Skills]);
        for (var i = 0; i < _skillsBtns.Count; i++)
        {
            var skill = _skills.ElementAtOrDefault(i);
            _skillsBtns[i].Show(skill);
            if (_isSheet && i >= Passives && skill is not null)
                _skillsBtns[i].ShowLevel(skill.Level, member.PassiveIncreaseAllSkills + member.PassiveIncreaseOneSkill(skill.Name));
        }

        UpdatePoints();
        // The focus of keys and pad may rest on a number, which is being explained.
        if (skillIndex >= 0 || SelectedSkill >= 0 || !ControllerSelector.Instance.Initialized)
            ShowSkill(skillIndex >= 0 ? skillIndex : Math.Max(SelectedSkill, 0));
    }

    public void SelectSkill(int newSkill)
    {
        ShowSkill(newSkill);
        SkillChosen?.Invoke();
    }

    /// <summary>Chooses the first one that there are points for, if there is any.</summary>
    public void SelectImprovable()
    {
        if (_skillsBtns.FindIndex(static slot => slot.CanImprove) is >= 0 and var skill)
            SelectSkill(skill);
    }

    /// <returns>Whether the key stands for a skill.</returns>
    public bool SelectSkillByKey(string evt)
    {
        if (evt is not (InputEvents.PlayerSheet1Skill or InputEvents.PlayerSheet2Skill or InputEvents.PlayerSheet3Skill
            or InputEvents.PlayerSheet4Skill or InputEvents.PlayerSheet5Skill or InputEvents.PlayerSheet6Skill))
            return false;
        SelectSkill(evt[1] - '1');
        return true;
    }

    private void ShowSkill(int newSkill)
    {
        if (_skills.ElementAtOrDefault(newSkill) is not { } skill || newSkill >= _skillsBtns.Count)
            return;
        MarkSelected(newSkill);
        Explain(skill);
    }

    /// <summary>Explains a number, a condition or anything else that has a text; nothing at all empties the page.</summary>
    public void ShowDescription(Component? sender)
    {
        MarkSelected(-1);
        Explain(sender?.Find<LocalisationKey>());
    }

    public void DescribeStat(int cell) => ShowDescription(_cells[cell]);

    private void MarkSelected(int index)
    {
        SelectedSkill = index;
        if (index >= 0)
            FocusWay.From(UpgradeSkillButton).Up = _skillsBtns[index].Button; // back to what the page is about
        for (var i = 0; i < _skillsBtns.Count; i++)
            _skillsBtns[i].IsSelected = i == index;
    }

    private void UpdatePoints()
    {
        for (var i = 0; i < _skillsBtns.Count; i++)
            _skillsBtns[i].CanImprove = HasPoints && i >= Passives && _skills.ElementAtOrDefault(i) is { IsMaxLevel: false };
        var points = _charSelected?.AvailableSkillPoints ?? 0;
        _pointsTag.Active = points > 0 || !_isSheet; // what a new friend could learn isn't learnt yet
        if (!_pointsTag.Active)
            return;
        _pointsLabel.Text = Texts.Current.Get(points == 1 ? "CharacterStats_Title_Skill_Point" : "CharacterStats_Title_Skill_Points", parameters: points);
        var width = _pointsLabel.PrintedSize.X + 14;
        _pointsTag.Size = _pointsTag.Size with { X = width };
        _pointsTag.Position = new(_layout.Right - (width / 2), _layout.HeadingHeight + 1);
    }

    private void AddSkills()
    {
        var (passives, skills) = (_layout.Passives, _layout.Skills);
        if (!_layout.IsWide)
        {
            Heading("CharacterStats_Title_Passive", _layout.Left + 1, 92);
            Add(new Sprite(Sprite.Plain, new(0.8f, 26)) { Name = "Divider", Colour = Divider, Position = new(6, skills.First.Y) });
        }

        Heading("CharacterStats_Title_Skills", _layout.SkillsHeading, 110);
        for (var i = 0; i < Passives + Actives; i++)
        {
            var isPassive = i < Passives;
            var place = isPassive
                ? passives.First + new Vector2(i * passives.Step, 0)
                : skills.First + new Vector2((i - Passives) * skills.Step, 0);
            var slot = Add(new SkillSlot(isPassive, hasHint: _isSheet)
            {
                Name = $"Skill {i + 1}", Position = place, Scale = new(isPassive ? passives.Scale : 1),
            });
            slot.Button.SetClickDelegate(nameof(SelectSkill), this, i);
            slot.Button.SetMouseOverEnterDelegate(nameof(SelectSkill), this, i);
            _skillsBtns.Add(slot);
            if (!isPassive)
                FocusWay.From(slot.Button).Down = UpgradeSkillButton;
            var index = i;
            if (!_isSheet) // there the button that improves is to be reached past the other skills
                slot.Object.Get<HitBox>().Hovered += over => ShowSkill(over ? index : -1);
        }

        _pointsTag.Name = "SkillPoints";
        Add(_pointsTag).Add(_pointsLabel);
        _pointsTag.Active = false;

        void Heading(string key, float left, float width) =>
            Add(new Line(key) { Colour = Skin.SoftInk, Pivot = new(0, 0.5f), Position = new(left, _layout.HeadingHeight), Size = new(width, 12) });
    }
}
