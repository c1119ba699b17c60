/*
 * Runs the three signs for friend, people and class, and the one list that can be open below them.
 * Opening a list fills it with entries that call back into the screen by method name. Pointing at
 * an entry changes the fields for a look and keeps the earlier choice in _beforeLook; leaving it
 * puts that back, and picking one makes the change last. Both ways end in Preview, which redraws
 * the page from the fields. The focus follows _openMenu, so that field has to be right before the
 * ControllerSelector is reset.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The three choices, each with a list that opens below it. Pointing at an entry shows what it would be like.
public sealed partial class NewPlayerScreen
{
    private const float ChoiceCentre = -246;
    private const float FirstChoice = 120;
    private const float ChoiceStep = 39;
    private const float LowestEntry = -164;
    private const float HighestStep = 20.5f;

    private static readonly Vector2 ChoiceSize = new(106, 35);

    private readonly List<Choice> _choices = [];
    private Choice? _openMenu;
    /// <summary>
    /// Stays set after the list closes, so that the focus returns to its sign and StepMenu can open
    /// it again.
    /// </summary>
    private Choice? _lastOpenMenu;
    /// <summary>
    /// The choice as it was before the look; null while no entry is looked at. All three are kept
    /// together, so putting them back needs no knowledge of which list was open.
    /// </summary>
    private (Character? Person, CharacterRace? Race, CharacterClass? Class)? _beforeLook;

    // A new friend can sit down at once; whoever changes one has come for the lists.
    protected override int FirstFocus => (_openMenu, _lastOpenMenu) switch
    {
        ({ } open, _) => Math.Max(0, open.ChosenEntry),
        (_, { } last) => _choices.IndexOf(last),
        _ => _custom is NewPlayerCustomization ? FocusButtons().ToList().IndexOf(_addButton) : 0,
    };

    public void ToggleCharacterMenu() => Toggle(0);

    public void ToggleRaceMenu() => Toggle(1);

    public void ToggleClassMenu() => Toggle(2);

    /// <summary>
    /// The name is the friend's Name, not the caption in the list. One that isn't found leaves the
    /// choice as it is.
    /// </summary>
    public void SelectCharacter(string name) => Choose(() => _person = Library.PlayerTypes.Find(person => person.Name == name) ?? _person);

    public void SelectRace(string name) => Choose(() => _race = Library.PlayerRaces.Find(race => race.Name == name) ?? _race);

    public void SelectClass(string name) => Choose(() => _class = Library.FindClass(name) ?? _class);

    public void HighlightCharacter(string name) => LookAt(() => _person = Library.PlayerTypes.Find(person => person.Name == name) ?? _person);

    public void HighlightRace(string name) => LookAt(() => _race = Library.PlayerRaces.Find(race => race.Name == name) ?? _race);

    public void HighlightClass(string name) => LookAt(() => _class = Library.FindClass(name) ?? _class);

    /// <summary>The choice is back as it was.</summary>
    public void RemoveHighlight()
    {
        if (!IsActiveInScene || _beforeLook is null)
            return;
        ForgetLook();
        Preview(isChosen: false);
    }

    /// <summary>
    /// An open list takes the whole focus. Otherwise the signs must come first, because FirstFocus
    /// uses an index in _choices as an index in this list.
    /// </summary>
    protected override IReadOnlyList<SimpleButton> FocusButtons() => _openMenu?.Menu is { } menu
        ? menu.Buttons
        : [.. _choices.Select(static choice => choice.Button), .. Stats.Buttons,
            .. new[] { _addButton, _deleteButton }.Where(static button => button is { IsActiveInScene: true, IsEnabled: true })];

    private void Choose(Action take)
    {
        // Done before the list closes: with nothing left to put back, CloseMenu doesn't preview
        // the old choice on the way to the new one.
        ForgetLook();
        CloseMenu();
        take();
        _isChosen = true;
        Preview(isChosen: true);
    }

    private void LookAt(Action take)
    {
        // Puts the last look back before saving. Going from entry B straight to C would otherwise
        // keep B as the choice to return to.
        ForgetLook();
        _beforeLook = (_person, _race, _class);
        take();
        Preview(isChosen: false);
    }

    private void ForgetLook()
    {
        if (_beforeLook is { } before)
            (_person, _race, _class) = before;
        _beforeLook = null;
    }

    private void Toggle(int index)
    {
        var choice = _choices[index];
        // Asked before CloseMenu clears _openMenu; otherwise a second press on the same sign would
        // open its list again.
        var wasOpen = _openMenu == choice;
        if (_openMenu is not null)
            CloseMenu();
        if (!wasOpen)
            Open(choice);
    }

    private void Open(Choice choice)
    {
        var entries = choice.Entries();
        // A long list gets lower rows rather than a hidden end.
        var top = choice.Button.Position.Y - (ChoiceSize.Y / 2) - 4;
        // From the first sign, top is 120 - 17.5 - 4 = 98.5, which leaves 262.5 down to the lowest
        // entry. Ten entries would get 25.2 each and are held to 20.5; fifteen get about 17. The
        // 0.4 also keeps an empty list from dividing by zero.
        var step = Math.Min(HighestStep, (top - LowestEntry) / (entries.Count + 0.4f));
        var depth = (Object.Find<Panel>()?.Depth ?? 0) + 1;
        var anchor = new Vector2(ChoiceCentre, top + (step / 2) - 3);
        choice.Menu = DropDownMenu.Create(choice.Name, new(0.5f, 0.5f), _root.ToScene(anchor), new(0, -step), depth, LeaveMenu);
        choice.Menu.Position = anchor;
        var sheet = choice.Menu.Add(Skin.Frame(Skin.Page, ChoiceSize.X + 2, (entries.Count * step) + 8));
        // The middle of rows 1 to n below the anchor: four rows of 20.5 give -51.25, and a sheet
        // 90 high, which is 4 more than the rows at either end.
        sheet.Position = new(0, -step * (entries.Count + 1) / 2);
        sheet.Object.Attach(new HitBox());
        _root.Add(choice.Menu);
        choice.Menu.Populate(entries, choice.Select, choice.Look, nameof(RemoveHighlight), this);
        (_openMenu, _lastOpenMenu) = (choice, choice);
        // The page tells what the list changes: the friend's gift, the people's, or a skill of the class.
        if (_choices.IndexOf(choice) is var gift && (gift < PlayerStats.Passives || Stats.SelectedSkill < gift))
            Stats.SelectSkill(gift);
        choice.ShowOpen(true);
        ControllerSelector.Instance.Reset();
    }

    private void CloseMenu()
    {
        if (_openMenu is not { } choice)
            return;
        // Cleared first, so that the preview and the focus below already see a page without a
        // list.
        _openMenu = null;
        choice.DestroyMenu();
        if (IsActiveInScene)
            RemoveHighlight();
        ControllerSelector.Instance.Reset();
    }

    // A click beside the list closes it; one on another sign opens that one's list as well.
    private void LeaveMenu()
    {
        // Remembered because CloseMenu clears it. A click on the sign of the list just left then
        // only closes it, rather than opening it again.
        var left = _openMenu;
        CloseMenu();
        var pointer = Devices.Current.Pointer.Position;
        var pressed = _choices.Find(choice => choice.Button.Collider?.SceneBounds.Contains(pointer) == true);
        if (pressed is not null && pressed != left)
            Open(pressed);
    }

    private void StepMenu(int step)
    {
        // Worked out before CloseMenu clears _openMenu. Adding the count makes the step wrap: from
        // sign 0, -1 gives (0 - 1 + 3) % 3 = 2. With no list open the step doesn't count; the last
        // list opens again, or the first if there was none.
        var next = _openMenu is { } open ? (_choices.IndexOf(open) + step + _choices.Count) % _choices.Count
            : Math.Max(0, _lastOpenMenu is null ? 0 : _choices.IndexOf(_lastOpenMenu));
        CloseMenu();
        Open(_choices[next]);
    }

    private void DestroyMenus()
    {
        // For the screen's end: unlike CloseMenu it draws no preview and leaves the focus alone.
        // Forgetting the last list lets the next opening choose its first focus afresh.
        _openMenu?.DestroyMenu();
        (_openMenu, _lastOpenMenu, _beforeLook) = (null, null, null);
    }

    private void ShowChoices()
    {
        // The names of people and class are asked for with the friend, so all three signs are
        // written again even when only the friend changed.
        _choices[0].Value = _person?.CharacterName(1) ?? "";
        _choices[1].Value = _race?.NameOf(_person) ?? "";
        _choices[2].Value = _class?.NameOf(_person) ?? "";
    }

    private void AddChoices()
    {
        // The order is fixed: the toggle methods and ShowChoices reach friend, people and class by
        // index 0, 1 and 2. The entries are functions, so each opening lists what is on offer at
        // that moment.
        AddChoice("Person", nameof(ToggleCharacterMenu), nameof(SelectCharacter), nameof(HighlightCharacter), () =>
            [.. Library.PlayerTypes.Where(IsOffered).Select(person => new PlayerDropDownHelper(
                person.CharacterName(1), person.Body, person.Senses, person.Mind, person.Name, person == _person))]);
        AddChoice("Race", nameof(ToggleRaceMenu), nameof(SelectRace), nameof(HighlightRace), () =>
            [.. Library.PlayerRaces.Where(static race => race.IsUnlocked).Select(race => new PlayerDropDownHelper(
                race.NameOf(_person), race.Body, race.Senses, race.Mind, race.Name, race.Name == _race?.Name))]);
        AddChoice("Class", nameof(ToggleClassMenu), nameof(SelectClass), nameof(HighlightClass), () =>
            [.. Library.PlayerClasses.Where(IsOffered).Select(type => new PlayerDropDownHelper(
                type.NameOf(_person), type.Body, type.Senses, type.Mind, type.Name, type.Name == _class?.Name))]);

        void AddChoice(string name, string toggle, string select, string look, Func<IReadOnlyList<PlayerDropDownHelper>> entries)
        {
            // The new sign isn't in _choices yet, so the count is its own index: the signs stand
            // at 120, 81 and 42.
            var button = _root.Add(new SimpleButton("", this, toggle)
            {
                Name = "Choice " + name, Look = ButtonLook.Brown, Size = ChoiceSize,
                Position = new(ChoiceCentre, FirstChoice - (_choices.Count * ChoiceStep)),
            });
            _choices.Add(new(name, button, select, look, entries));
        }
    }

    /// <summary>One of the three signs, with its list.</summary>
    private sealed class Choice
    {
        private readonly Label _value;
        private readonly Label _caption;
        private readonly Sprite _arrow;

        public Choice(string name, SimpleButton button, string select, string look, Func<IReadOnlyList<PlayerDropDownHelper>> entries)
        {
            (Name, Button, Select, Look, Entries) = (name, button, select, look, entries);
            _caption = button.Add(new Line("NewPlayer_" + name) { FontSize = Skin.SmallText, Pivot = new(0, 0.5f), Position = new(-41, 8) }.OnPicture());
            _value = button.Label!; // made with the button
            (_value.Pivot, _value.Position, _value.Size) = (new(0, 0.5f), new(-41, -3.5f), new(84, 14));
            (_value.FontSize, _value.MaxLines) = (Skin.HeadingText, 1);
            _arrow = button.Add(new Sprite("ui-open") { Name = "Arrow", Position = new(40, 7), Depth = 1 });
        }

        public string Name { get; }

        public SimpleButton Button { get; }

        public string Select { get; }

        public string Look { get; }

        public Func<IReadOnlyList<PlayerDropDownHelper>> Entries { get; }

        public DropDownMenu? Menu { get; set; }

        /// <summary>
        /// Builds the list anew to find the entry; -1 when none is chosen, which FirstFocus turns
        /// into the first one.
        /// </summary>
        public int ChosenEntry => Entries().ToList().FindIndex(static entry => entry.IsChosen);

        public string Value { set => _value.Text = value; }

        public void ShowOpen(bool isOpen)
        {
            Button.Look = isOpen ? ButtonLook.Yellow : ButtonLook.Brown;
            _arrow.FlipY = isOpen;
            _ = isOpen ? _caption.OnYellow() : _caption.OnPicture();
        }

        /// <summary>
        /// Works without a list too; then it just gives the sign its closed look.
        /// </summary>
        public void DestroyMenu()
        {
            ShowOpen(false);
            Menu?.Active = false;
            Menu?.Destroy();
            Menu = null;
        }
    }
}
