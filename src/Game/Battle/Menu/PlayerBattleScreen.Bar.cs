/*
 * Builds the row of commands and fits it to whoever has the turn. BuildBar hangs the tray, tail,
 * caption and fixed commands on _bar; UpdateButtonLayout then refits everything to ActivePlayer:
 * skills, positions, tray width, tail, colours, keys and caption. Skill buttons are pooled in
 * _skillButtons, where the index of a button is also what its click hands to UseSkill. The caption
 * falls back to the member's name whenever no command is being described.
 */
namespace FiveChairs.Game;

// The row of commands, on the table between the monsters and the party.
public sealed partial class PlayerBattleScreen
{
    /// <summary>
    /// From centre to centre: buttons 29.5 wide leave a gap of 5.5.
    /// </summary>
    private const float ButtonSpacingX = 35;
    private const float BarHeight = -52;
    private const float TrayMargin = 10;
    /// <summary>
    /// How far the tail stays from either end of the tray.
    /// </summary>
    private const float TailReach = 12;

    private readonly Sprite _tray = Skin.Frame(Skin.Balloon, 0, PlayerBattleButton.Side + 9);
    private readonly Sprite _tail = new("ui-balloon-tail") { Name = "Tail" };
    private readonly Label _caption = Label.Of("").OnPicture();

    // Then no arrow needs to.
    private bool _pointsAtMember;

    /// <summary>
    /// From left to right as they are laid out. Only skill buttons are filtered by Active, so there
    /// are at least four.
    /// </summary>
    private IEnumerable<PlayerBattleButton> Buttons =>
        [_attackButton, .. _skillButtons.Where(static button => button.Active), _useItemsButton, _defendButton, _fleeButton];

    /// <summary>
    /// Without an active player the row stays as it was. _rage has to be set before Tint reads it.
    /// </summary>
    public void UpdateButtonLayout()
    {
        if (ActivePlayer is not { } member)
            return;
        _rage = member.HasCondition(Condition.ConditionType.Rage);
        _attackButton.Icon.Picture = member.HasWeapon || GameManager.Instance.IsInStartCutScene ? "battle_actions_attack" : "battle_actions_barehand";
        FillSkillButtons(member);
        // Only after FillSkillButtons, which decides which skill buttons are active and so counted
        // here.
        var buttons = Buttons.ToList();
        // Centres the row on the bar: four buttons start at -52.5 and end at 52.5, on a tray 150
        // wide.
        var x = -(buttons.Count - 1) * ButtonSpacingX / 2;
        foreach (var button in buttons)
        {
            button.Position = new(x, 0);
            x += ButtonSpacingX;
        }

        _tray.Size = _tray.Size with { X = (buttons.Count * ButtonSpacingX) + TrayMargin };
        PointAt(member);
        Tint(member);
        ShowKeys();
        Describe("");
        ChangeControllerSelectorPosition(SelectorMode.Default, initialize: false);
    }

    public override void OnControllerChange() => ShowKeys();

    private void BuildBar()
    {
        Object.Add(_bar);
        _bar.Position = new(0, BarHeight);
        _tray.Object.Attach(new HitBox());
        _bar.Add(_tray).Depth = -3;
        _bar.Add(_tail).Depth = -2;
        _caption.Position = new(0, (PlayerBattleButton.Side / 2) + 11);
        _caption.FontSize = Skin.ButtonText;
        _bar.Add(_caption).Depth = 5;
        AddCommand(_attackButton, nameof(Attack), "Battle_ToolTip_Attack");
        AddCommand(_useItemsButton, nameof(UseItem), "Battle_ToolTip_Consumables");
        AddCommand(_defendButton, nameof(Cover), "Battle_ToolTip_Shield");
        AddCommand(_fleeButton, nameof(Flee), "Battle_ToolTip_Flee");
    }

    private void AddCommand(PlayerBattleButton button, string method, string key)
    {
        _bar.Add(button).SetClickDelegate(method, this);
        Explain(button, () => Texts.Current.Get(key));
    }

    /// <summary>Names a command over the row while the mouse or the focus is on it.</summary>
    private void Explain(PlayerBattleButton button, Func<string> text)
    {
        // The focus delegates carry no text, so DescribeFocused looks it up in the
        // HoverDescription attached here; the mouse goes through Hovered instead.
        button.SetMouseOverEnterDelegate(nameof(DescribeFocused), this);
        button.SetMouseOverLeftDelegate(nameof(DescribeNothing), this);
        button.Object.Attach(new HoverDescription(text));
        if (button.Collider is { } box)
            box.Hovered += over => Describe(over ? text() : "");
    }

    public void DescribeFocused() => Describe(ControllerSelector.Instance.CurrentSelection?.Find<HoverDescription>()?.Text() ?? "");

    public void DescribeNothing() => Describe("");

    // Without a command it says whose turn it is.
    private void Describe(string text) => _caption.Text = text.Length > 0 ? text : $"[FFE384]{ActivePlayer?.CharacterName(1)}[-]";

    /// <summary>
    /// Reuses buttons from the front of the pool and adds one only when it runs out. With three
    /// buttons and two activable skills, the third is merely switched off.
    /// </summary>
    private void FillSkillButtons(PlayerCharacter member)
    {
        var count = 0;
        foreach (var skill in member.Skills)
        {
            if (!skill.IsActivable)
                continue;
            var button = count < _skillButtons.Count ? _skillButtons[count] : AddSkillButton();
            button.Skill = skill;
            (button.Icon.Picture, button.Icon.Thing) = (skill.Image, skill.Name);
            button.Active = true;
            count++;
        }

        for (; count < _skillButtons.Count; count++)
            _skillButtons[count].Active = false;
    }

    private PlayerBattleButton AddSkillButton()
    {
        var button = new PlayerBattleButton($"Skill button {_skillButtons.Count + 1}");
        // The count before adding is this button's own index, so the button must join the list
        // only afterwards, and the list must keep its order.
        _bar.Add(button).SetClickDelegate(nameof(UseSkill), this, _skillButtons.Count);
        // Reads button.Skill when shown, since the same button serves other skills later.
        Explain(button, () => button.Skill is { } skill ? $"{skill.SkillName}  [icon_energy]{skill.ManaCost}" : "");
        button.Object.Attach(new Hint(() => button.Skill is { } skill && _skillToConfirm is null ? ("", skill.Description) : ("", "")));
        _skillButtons.Add(button);
        return button;
    }

    // The row hangs at whoever it belongs to.
    private void PointAt(Character member)
    {
        // Four buttons are the least, so this is at least 63 and Clamp gets a valid range. A
        // member at 100 then gets the tail at 63, flipped, and _pointsAtMember is false.
        var half = (_tray.Size.X / 2) - TailReach;
        var there = _bar.FromScene(member.Object.ScenePosition).X;
        var x = Math.Clamp(there, -half, half);
        _tail.Position = new(x, (-_tray.Size.Y / 2) - 4.5f);
        _tail.FlipX = there > x;
        _pointsAtMember = MathF.Abs(there - x) < 1;
    }

    /// <summary>
    /// In a rage only the attack stays usable. A skill also needs CanUseSkill to agree, and any
    /// earlier choice is unmarked.
    /// </summary>
    private void Tint(PlayerCharacter member)
    {
        var isCalm = !_rage;
        _attackButton.IsUsable = true;
        _useItemsButton.IsUsable = isCalm && HaveItems;
        _defendButton.IsUsable = _fleeButton.IsUsable = isCalm;
        foreach (var button in _skillButtons)
        {
            button.IsUsable = isCalm && button.Skill is { } skill && member.CanUseSkill(skill);
            button.IsChosen = false;
        }

        var isScripted = GameManager.Instance.IsInStartCutScene;
        _useItemsButton.Active = _defendButton.Active = _fleeButton.Active = !isScripted;
    }

    private void ShowKeys()
    {
        var hasKeys = !InputManager.UsesPad;
        Show(_attackButton, InputEvents.BattleAttack);
        Show(_useItemsButton, InputEvents.BattleConsumables);
        Show(_defendButton, InputEvents.BattleShield);
        Show(_fleeButton, InputEvents.BattleChicken);
        // Events count from 1, the pool from 0: the first skill button shows the key of "Skill
        // #1".
        for (var i = 0; i < _skillButtons.Count; i++)
            Show(_skillButtons[i], $"Skill #{i + 1}");

        void Show(PlayerBattleButton button, string evt)
        {
            button.HotkeyLabel.Active = hasKeys;
            button.HotkeyLabel.Text = ShortKeyName.Of(InputManager.Instance.GetKey(evt).Key);
        }
    }

    private sealed class HoverDescription(Func<string> text) : Component
    {
        public string Text() => text();
    }
}
