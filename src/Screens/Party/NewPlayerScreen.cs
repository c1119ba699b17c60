using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// Makes a new member for the chosen chair, or changes one: friend, people and class are chosen from lists, and all that the choice
/// means is seen before it is made.
/// </summary>
public sealed partial class NewPlayerScreen : GameScreen
{
    public static ScreenRow Row => new(
        "Panel-NewPlayer", ScreenList.SheetDepth, static () => [new NewPlayerScreen()], PanelStates.CreateCharacter, PanelStates.ResetPlayer)
    {
        KeepsTavern = true,
        Holds = HeldTalk.Remarks,
    };

    private const float Width = 488;
    private const float Height = 266;

    // The choices stand left of the window, so it sits a little to the right.
    private static readonly Vector2 StatsPlace = new(53, 0);
    private static readonly Vector2 ConfirmPlace = new(-110, -84);
    private static readonly Vector2 ConfirmSize = new(129, 44);

    private readonly SceneObject _root = new("Creation");
    private readonly SimpleButton _addButton = new("") { Name = "Confirm" };
    private readonly SimpleButton _deleteButton = new("ResetPlayer_Delete_Button") { Look = ButtonLook.Red };
    private readonly SceneObject _chair = new("Chair");
    private WindowFrame? _window;
    private ICustomization? _custom;
    private Character? _person;
    private CharacterRace? _race;
    private CharacterClass? _class;
    private bool _isChosen; // by the player, rather than by chance

    private PlayerStats Stats => field ??= new(isSheet: false) { Position = StatsPlace };

    private static GameLibrary Library => GameLibrary.Instance;

    public override void Wake()
    {
        Add(new Shade());
        Object.Add(_chair);
        _chair.Add(new Sprite("chair"));
        _chair.Add(new Sprite("ui-arrow-down") { Position = new(0, 16) });
        Object.Add(_root);
        _window = _root.Add(new WindowFrame("", Width, Height, this, nameof(Close)) { Position = new(StatsPlace.X, 4) });
        _root.Add(Stats);
        _addButton.SetClickDelegate(nameof(AddSelectedPlayer), this);
        _addButton.Label?.FontSize = Skin.HeadingText;
        _root.Add(_addButton);
        _deleteButton.SetClickDelegate(nameof(DeleteCharacter), this);
        _root.Add(_deleteButton);
        AddChoices();
        KeyTag.AddForPad(_addButton, InputEvents.Action2);
        KeyTag.AddForPad(_deleteButton, InputEvents.Action3);
        KeyTag.AddForPad(_choices[0].Button, InputEvents.TabLeft);
        KeyTag.AddForPad(_choices[^1].Button, InputEvents.TabRight);
        Stats.LeadDownTo(_addButton);
        _choices[^1].Button.Object.Attach(new FocusWay { Down = _addButton, Right = _addButton }); // and back the same way
        _addButton.Find<FocusWay>()?.Left = _choices[^1].Button;
        _addButton.Find<FocusWay>()?.Down = _deleteButton;
    }

    public override void Activated()
    {
        base.Activated();
        Purse.Current.GoldChanged += FollowGold;
        _custom = null;
        if (!Begin())
            return;
        _window?.Title.Key = _custom!.HeadingKey; // begun
        _window?.Activated();
        ArrangeButtons(_custom!.ShowDeleteButton);
        LightChair();
        Preview(isChosen: false);
        WindowOpening.Open(_root);
    }

    public override void Deactivated()
    {
        base.Deactivated();
        Purse.Current.GoldChanged -= FollowGold;
        DestroyMenus();
        _custom = null;
    }

    public override void Close()
    {
        HUD.Instance?.UpdateHUD();
        var isKept = _isChosen && _custom is NewPlayerCustomization; // who only looks around comes back to his choice
        GoBack();
        if (!isKept)
            (_isChosen, _person, _race, _class) = (false, null, null, null);
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.Close when _openMenu is not null:
                CloseMenu();
                break;
            case InputEvents.Action2:
                AddSelectedPlayer();
                break;
            case InputEvents.Action3 when _deleteButton.Active:
                DeleteCharacter();
                break;
            case InputEvents.TabLeft:
                StepMenu(-1);
                break;
            case InputEvents.TabRight:
                StepMenu(1);
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }

    /// <summary>Finds out what the screen is open for, and takes the first choice.</summary>
    private bool Begin()
    {
        if (ScreenHelper.Instance.CurrentPanelState == PanelStates.ResetPlayer && MasterManager.Instance?.SelectedPlayer is { } member)
        {
            _custom = new ResetPlayerCustomization(member);
            _person = Library.PlayerTypes.Find(person => person.Name == member.Name);
            _race = member.CharacterRace;
            _class = member.CharacterClass;
            return _person is not null && _race is not null;
        }

        _custom = new NewPlayerCustomization(MasterManager.Instance?.LastSelectedChair ?? -1);
        // Whoever only went to look for gold finds the same friend again. Who comes to mind first is no matter of the rules.
        _person = _person is not null && IsOffered(_person) ? _person : Any(Library.PlayerTypes.FindAll(IsOffered));
        _race ??= Any(Library.PlayerRaces.FindAll(static race => race.IsUnlocked));
        if (_class is null || !IsOffered(_class))
        {
            _class = Any(Library.PlayerClasses.FindAll(IsOffered));
            if (_class is not null && Recruiting.HealersMissingWith(_class, null) is { Count: > 0 } healers)
                _class = Any(healers); // else the game would warn of its own proposal
        }

        if (_person is not null && _race is not null && _class is not null)
            return true;
        var nobody = _person is null ? "NewPlayer_NoCharactersAvailable" : "NewPlayer_NoClassesAvailable";
        Close();
        PopupAlert.Show(new() { Title = Texts.Current.Get(nobody + "_Title"), Message = Texts.Current.Get(nobody) });
        return false;
    }

    private static T? Any<T>(List<T> things)
        where T : class => things.Count > 0 ? Dice.Looks.Pick(things) : null;

    private bool IsOffered(Character person) => Recruiting.IsOffered(person, _custom?.Replaced);

    private bool IsOffered(CharacterClass type) => Recruiting.IsOffered(type, _custom?.Replaced);

    /// <param name="isChosen">The player chose it, rather than looked at it.</param>
    private void Preview(bool isChosen)
    {
        if (_custom is null || _person is null || _class is null || _race is null)
            return;
        var preview = Recruiting.Preview(_person, _class, _race, _custom.Level, _custom.Experience);
        UpdateButton(preview);
        ShowChoices();
        Stats.SetCharacter(preview, visualFX: isChosen);
    }

    private void UpdateButton(PlayerCharacter preview)
    {
        if (_custom is null)
            return;
        var cost = _custom.CostOf(preview);
        _addButton.Look = Purse.Current.CanAfford(cost) ? _custom.ButtonLook : ButtonLook.Brown; // as at the merchant's
        _addButton.Text = _custom.AddButtonText(cost);
        _addButton.IsEnabled = _custom is not ResetPlayerCustomization || Purse.Current.CanAfford(cost);
    }

    private void FollowGold(int amount)
    {
        if (_custom is not null && _person is not null && _class is not null && _race is not null)
            UpdateButton(Recruiting.Preview(_person, _class, _race, _custom.Level, _custom.Experience));
    }

    // The chair that will be filled stays in the light.
    private void LightChair()
    {
        var chair = _custom is NewPlayerCustomization { HasChair: true }
            ? Party.Current.Chairs.ElementAtOrDefault(MasterManager.Instance?.LastSelectedChair ?? -1)
            : null;
        _chair.Active = chair is not null;
        _chair.Position = chair?.Position ?? default;
    }

    // Who can be sent home has a second button, small and apart: nobody should press it for the other.
    private void ArrangeButtons(bool withDelete)
    {
        _deleteButton.Active = withDelete;
        _deleteButton.Size = new(72, 18);
        _deleteButton.Position = ConfirmPlace - new Vector2(0, 21.5f);
        _addButton.Size = withDelete ? new(ConfirmSize.X, 30) : ConfirmSize;
        _addButton.Position = withDelete ? ConfirmPlace + new Vector2(0, 10) : ConfirmPlace;
    }
}
