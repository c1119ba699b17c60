/*
 * Lays out the commands of the active member on a card and keeps the line of text beside them in
 * step with whatever is looked at. BuildBar wires the fixed commands; UpdateButtonLayout then
 * fills, tints, measures and places the buttons for one member. Afterwards the mouse comes in
 * through Point and the keys through FollowFocus, and both end in Describe, which writes the line.
 * They share _focused, _pointedAt and _restedOn, while _reasonEnds keeps a refusal on the line
 * until its time is over.
 */
namespace FiveChairs.Screens;

// The card with the commands, on the table between the monsters and the party.
public sealed partial class PlayerBattleScreen
{
    /// <summary>
    /// From centre to centre: with sides of 29.5 this leaves 3.5 between two signs.
    /// </summary>
    private const float ButtonSpacingX = 33;
    private const float CardHeight = 44; // below the bars of the front row
    private const float CardMargin = 14;

    private const float LeftOfText = 8;
    private const float RightOfText = 4;
    private const float MarginOfWindow = 16;
    private const float TextStep = 20;
    private const float NarrowestText = 120;
    private const float WidestText = 340; // in small windows
    private const float ReasonSeconds = 2.5f;

    private readonly CommandText _line = new();
    private SimpleButton? _focused;
    /// <summary>
    /// Lies under a mouse that hasn't moved, or lost the focus to the keys; it is described only
    /// once the mouse moves.
    /// </summary>
    private PlayerBattleButton? _restedOn;
    private PlayerBattleButton? _pointedAt;
    /// <summary>
    /// In real seconds; 0 while no refusal is shown.
    /// </summary>
    private double _reasonEnds;

    /// <summary>
    /// In the order of the row. Fixed commands are listed even when hidden, so the layout still
    /// filters by Active.
    /// </summary>
    private IEnumerable<PlayerBattleButton> Buttons =>
        [_attackButton, .. _skillButtons.Where(static button => button.Active), _useItemsButton, _defendButton, _fleeButton];

    /// <summary>The sign of a plain attack: with a weapon, or without.</summary>
    public string AttackPicture => _attackButton.Icon.Picture;

    public void UpdateButtonLayout()
    {
        if (ActivePlayer is not { } member)
            return;
        // Comes first: Tint and ReasonAgainst read it.
        _rage = member.HasCondition(Condition.ConditionType.Rage);
        _attackButton.Icon.Picture = member.HasWeapon || GameManager.Instance.IsInStartCutScene ? "battle_actions_attack" : "battle_actions_barehand";
        // Before Tint, which judges each button by its new skill. Tint in turn has to precede the
        // list of buttons and the measuring, because it decides what is active and what is usable.
        FillSkillButtons(member);
        Tint(member);
        var buttons = Buttons.Where(static button => button.Active).ToList();
        var row = buttons.Count * ButtonSpacingX;
        var beside = CardMargin + row + LeftOfText + RightOfText;
        _line.Width = TextWidth(member, buttons, Devices.Current.Window.CanvasSize.X - MarginOfWindow - beside);
        var width = beside + _line.Width;
        // Centres the card on 0 with half of CardMargin at either end. Four buttons and a text of
        // 120 make 14 + 132 + 8 + 4 + 120 = 278, so the edge is at -139, the first button at
        // -115.5, and the line is put at 8.
        var x = ((CardMargin - width) / 2) + (ButtonSpacingX / 2);
        foreach (var button in buttons)
        {
            button.Position = new(x, 0);
            x += ButtonSpacingX;
        }

        // Whoever holds an arrow key stops at the row's end, instead of on a monster.
        for (var i = 0; i < buttons.Count; i++)
        {
            var way = FocusWay.From(buttons[i]);
            (way.Left, way.Right) = (buttons[Math.Max(i - 1, 0)], buttons[Math.Min(i + 1, buttons.Count - 1)]);
        }

        (_line.Position, _bar.Size) = (new(x - (ButtonSpacingX / 2) + LeftOfText, 0), new(width, CardHeight));
        _bar.PointAt(member.Object.ScenePosition);
        Scene.Current.Find<FightStrip>()?.MakeRoomFor(_bar);
        ShowKeys();
        // Forgetting the focus lets FollowFocus describe it afresh for this member.
        Describe(_focused = null);
    }

    // As narrow as the longest text allows, so that the card keeps its size while the commands are looked at.
    private float TextWidth(PlayerCharacter member, List<PlayerBattleButton> buttons, float room)
    {
        // Skills are measured by their description even when they can't be used; the other
        // commands by what the line would say now.
        var texts = buttons.ConvertAll(button => button.Skill is { } skill ? FightWords.Describe(skill) : TextOf(button, member).Sentence);
        var width = NarrowestText;
        // Tries 120, 140 and so on up to 340, and takes 340 even if a text still doesn't fit.
        while (width < WidestText && !texts.TrueForAll(text => _line.HasRoomFor(text, width)))
            width += TextStep;
        // A small window may push this below NarrowestText.
        return Math.Min(width, room);
    }

    public override void OnControllerChange() => ShowKeys();

    /// <summary>Tells why a press did nothing.</summary>
    public void Explain(string reasonKey)
    {
        if (Prompt is { IsShown: true } prompt)
        {
            prompt.Explain(Texts.Current.Get(reasonKey));
            return;
        }

        // Written without Describe, which would set the time back to 0.
        _reasonEnds = Clock.Current.Real + ReasonSeconds;
        _line.Show("", Texts.Current.Get(reasonKey));
    }

    private void BuildBar()
    {
        Add(_bar);
        _bar.Add(_line);
        AddCommand(_attackButton, nameof(Attack));
        AddCommand(_useItemsButton, nameof(UseItem));
        AddCommand(_defendButton, nameof(Cover));
        AddCommand(_fleeButton, nameof(Flee));
    }

    /// <summary>
    /// The method is named by a string and gets these arguments on a click, so they have to match
    /// its parameters.
    /// </summary>
    private void AddCommand(PlayerBattleButton button, string method, params object[] arguments)
    {
        _bar.Add(button).SetClickDelegate(method, this, arguments);
        if (button.Collider is not { } box)
            return;
        box.Hovered += over => Point(button, over);
    }

    // What opens under a resting mouse isn't pointed at: the first word in a fight would be of running away. A mouse that moves takes the focus.
    private void Point(PlayerBattleButton button, bool over)
    {
        _restedOn = over && !Devices.Current.Pointer.HasMoved ? button : null;
        if (_restedOn is not null)
            return;
        // The mouse takes over from the keys. With _focused empty as well, FollowFocus sees no
        // change and leaves the text of the pointed button alone.
        if (over)
            ControllerSelector.Instance.Close(exit: true);
        _focused = null;
        _pointedAt = over ? button : null;
        Describe(_pointedAt);
        FocusFrame.Show(button, over);
    }

    // The line names what the focus stands on; without one it says whose turn it is.
    private void FollowFocus()
    {
        if (_restedOn is { } button && Devices.Current.Pointer.HasMoved)
            Point(button, over: true);
        var focused = ControllerSelector.Instance.IsSeen ? ControllerSelector.Instance.CurrentSelection : null;
        if (focused is not null && _pointedAt is { } left)
        {
            // The keys have the focus now, until the mouse moves again.
            if (focused != left)
                FocusFrame.Show(left, false);
            (_restedOn, _pointedAt) = (left, null);
        }

        // Adopts the focus silently while a reason is shown. A key pressed in vain at 10.0 may
        // bring the focus back, yet the reason stays until 12.5; only a step from one button to
        // another replaces it sooner.
        if ((_focused is null || focused is null) && Clock.Current.Real <= _reasonEnds)
            _focused = focused; // what was pressed in vain brought it, or took it away
        // Describe sets _reasonEnds to 0, so an expired reason is replaced once and not in every
        // frame.
        if (focused != _focused || (_reasonEnds > 0 && Clock.Current.Real > _reasonEnds))
            Describe(_focused = focused);
    }

    // It was pressed in vain: the line says why, for a while.
    private void Refuse(PlayerBattleButton button)
    {
        // Has to come before the time is set, because Describe clears it.
        Describe(button);
        _reasonEnds = Clock.Current.Real + ReasonSeconds;
        if (_byKey)
            ControllerSelector.Instance.ShowAnew();
    }

    /// <summary>
    /// Null stands for no focus. The cost indicators are hidden first, whatever follows, and return
    /// only for a skill that can be used.
    /// </summary>
    private void Describe(SimpleButton? button)
    {
        _reasonEnds = 0;
        if (ActivePlayer is not { } member)
            return;
        HUD.Instance?.HideEnergyCostIndicators();
        if (button?.Find<TerrainEffectIcon>() is { Effect: var terrain })
        {
            _line.Show(terrain.EffectName, terrain.EffectDescription);
            return;
        }

        // Neither terrain nor command: a monster, a member or nothing. Somebody else without signs
        // gets an empty text, the active member the explanation of the turn.
        if (button is not PlayerBattleButton command)
        {
            var figure = FigureAt(button);
            var signs = FightWords.SignsOf(figure);
            var isOwn = figure is null || figure == member;
            _line.Show((figure ?? member).CharacterName(1), isOwn && signs.Length == 0 ? Texts.Current.Get("Battle_Turn_Explained") : signs);
            return;
        }

        var (name, sentence) = TextOf(command, member);
        if (command.Skill is not { } skill)
        {
            _line.Show(name, sentence);
            return;
        }

        // A skill that is greyed for want of mana is priced with no health cost; one greyed for
        // another reason keeps it.
        var isPayable = command.IsUsable || member.MpTarget >= skill.ManaCost;
        _line.Show(name, sentence, PriceOf(skill, isPayable ? member.HealthCostOf(skill.ManaCost) : 0));
        if (command.IsUsable)
            HUD.Instance?.UpdateEnergyCostIndicator(member, skill.ManaCost);
    }

    /// <summary>
    /// Null when the button belongs to nobody, or to a place without a monster.
    /// </summary>
    private static Character? FigureAt(SimpleButton? button) => button is null ? null
        : MonsterManager.Current.PlacesLeftToRight.FirstOrDefault(place => place.Button == button)?.Monster ?? (Character?)MemberAt(button);

    // What it does, or why it can't be used.
    private (string Name, string Sentence) TextOf(PlayerBattleButton button, PlayerCharacter member)
    {
        // A reason against the command replaces its explanation.
        var reason = ReasonAgainst(button, member);
        if (button.Skill is { } skill)
            return (skill.SkillName, reason is null ? FightWords.Describe(skill) : Texts.Current.Get(reason));
        var key = button switch
        {
            _ when button == _attackButton => "Attack",
            _ when button == _useItemsButton => "Consumables",
            _ when button == _defendButton => "Shield",
            _ => "Flee",
        };
        var explanation = $"Battle_{key}_Explained";
        var sentence = key == "Shield" && reason is null ? FightWords.OfCover(member, explanation) : Texts.Current.Get(reason ?? explanation);
        return (Texts.Current.Get($"Battle_ToolTip_{key}"), sentence);
    }

    /// <summary>
    /// The key of the text, or null if the button is usable. The first match wins, so rage hides
    /// all other reasons. Without rage, Tint greys no command but the items and skills, hence a
    /// button without a skill means a lack of items. With a cost of 5, a MpTarget of 3 gives
    /// NoMana; with 6 the missing part is health.
    /// </summary>
    private string? ReasonAgainst(PlayerBattleButton button, PlayerCharacter member)
    {
        if (button.IsUsable)
            return null;
        if (_rage)
            return "Battle_Why_Rage";
        return button.Skill switch
        {
            null => "Battle_Why_NoItems",
            { HasSummon: true } when member.HasSummonedMinion => "Battle_Why_Summoned",
            { ManaCost: var cost } when !member.HasEnoughMana(cost) => member.MpTarget < cost ? "Battle_Why_NoMana" : "Battle_Why_NoHealth",
            { LacksFriends: true } => "Battle_Why_Others",
            { HelpsNobody: true } => "Battle_Why_Healthy",
            _ => "Battle_Why_Lasts",
        };
    }

    /// <summary>
    /// Buttons are reused by position, counting only skills that can be activated. After a member
    /// with five, one with three leaves the last two hidden, not removed, so the indices given to
    /// UseSkill stay valid.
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
        // The count is read before the button joins the list and so equals its index: the first
        // passes 0, though its name and key say 1.
        AddCommand(button, nameof(UseSkill), _skillButtons.Count);
        _skillButtons.Add(button);
        return button;
    }

    /// <summary>
    /// Rage leaves only the plain attack. Needs _rage and the skills of this member.
    /// </summary>
    private void Tint(PlayerCharacter member)
    {
        var isCalm = !_rage;
        _attackButton.IsUsable = true;
        _useItemsButton.IsUsable = isCalm && HaveItems;
        _defendButton.IsUsable = _fleeButton.IsUsable = isCalm;
        foreach (var button in _skillButtons)
            button.IsUsable = isCalm && button.Skill is { } skill && CanUse(member, skill);
        // The opening scene offers just attack and skills; the tutorial lacks only flight.
        _useItemsButton.Active = _defendButton.Active = !GameManager.Instance.IsInStartCutScene;
        _fleeButton.Active = _defendButton.Active && !QuestBook.Current.IsReallyInTutorial;
    }

    private void ShowKeys()
    {
        _attackButton.ShowKey(InputEvents.BattleAttack);
        _useItemsButton.ShowKey(InputEvents.BattleConsumables);
        _defendButton.ShowKey(InputEvents.BattleShield);
        _fleeButton.ShowKey(InputEvents.BattleChicken);
        // Hidden buttons get their key too, ready for a member with more skills.
        for (var i = 0; i < _skillButtons.Count; i++)
            _skillButtons[i].ShowKey($"Skill #{i + 1}");
    }
}
