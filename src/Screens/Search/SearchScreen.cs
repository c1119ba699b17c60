using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The party looks around for what a place hides. Each who succeeds finds a clue, and each secret gives itself up at its number of clues.</summary>
public sealed partial class SearchScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-Search", ScreenList.ScreenDepth, static () => [new SearchScreen()], PanelStates.Search);

    private const float Width = 528; // the dice of five fall on it
    private const float Height = 228;
    private const float SlotGap = 58;
    private const float BarWidth = 420;

    private static readonly Vector2 WindowPlace = new(0, -3);
    private static readonly Vector2 BarPlace = new(20, 62);

    private readonly SceneObject _secretsNest = new("Secrets") { Position = new(0, 21) };
    private readonly SceneObject _notches = new("Notches");
    private readonly List<SecretSlot> _secretSlots = [];
    private readonly ProgressBar _cluesBar = new(new(BarWidth, 12), "ui-bar-wide", "ui-bar-wide-full") { Name = "Clues", Position = BarPlace };
    private readonly Label _secretsStatusLabel = Skin.Literal("", Skin.ButtonText);
    private readonly Label _secretName = Skin.Literal("", Skin.HeadingText);
    private readonly Label _secretDescriptionLabel = Skin.Literal("");
    private WindowFrame? _window;
    private SimpleButton? _startButton;
    private Search _search = new(new());
    private int _selected = -1;

    private static GameManager Session => GameManager.Instance;

    private IReadOnlyList<Secret> Secrets => _search.Secrets;

    private float ShareOfClues => _search.Clues / (float)Math.Max(1, _search.MaxClues);

    protected override int FirstFocus => Math.Max(0, FocusButtons().ToList().IndexOf(_startButton!)); // made when the screen woke

    public override void Wake()
    {
        Add(new Shade());
        _window = Add(new WindowFrame("", Width, Height, this, nameof(Close)) { Position = WindowPlace });
        _window.Add(new Sprite("map_info_investigation", new Vector2(36)) { Name = "Glass", Position = new(-219, 66), Depth = 1 });
        _window.Add(_cluesBar);
        _window.Object.Add(_notches);
        _window.Object.Add(_secretsNest);
        Place(_secretsStatusLabel, "Status", new(BarPlace.X, 77), new(BarWidth, 14));
        Place(_secretName, "Name", new(0, -23), new(340, 15));
        Place(_secretDescriptionLabel, "Description", new(0, -43), new(340, 25));
        _secretDescriptionLabel.Colour = Skin.SoftInk;
        _startButton = _window.Add(new SimpleButton("Search_Button_Search", this, nameof(Search)) { Name = "Search", Size = new(149, 31), Position = new(0, -80) });

        void Place(Label label, string name, Vector2 position, Vector2 size)
        {
            (label.Name, label.Position, label.Size, label.Fit, label.Depth) = (name, position, size, TextFit.Shrink, 1);
            _window.Add(label);
        }
    }

    public override void Activated()
    {
        base.Activated();
        var place = Journey.Current.CurrentPlace ?? new();
        _search = new(place);
        (_selected, _isSearching) = (-1, false);
        _window?.Title.Text = Texts.Current.Get("Search_Title", Texts.DefaultSheet, place.PlaceName);
        _window?.Activated(); // the ribbon fits the title
        _cluesBar.Value = ShareOfClues;
        for (var i = 0; i < Secrets.Count; i++)
        {
            _secretSlots.Add(_secretsNest.Add(new SecretSlot(Secrets[i], this, i) { Position = new((i - ((Secrets.Count - 1) / 2f)) * SlotGap, 0) }));
            AddNotch(Secrets[i].SuccessRate / (float)_search.MaxClues);
        }

        ShowTexts("", Texts.Current.Get("Search_Description"));
        ShowStatus();
    }

    public override void Deactivated()
    {
        base.Deactivated();
        ControllerSelector.Instance.Close(false);
        _secretsNest.DestroyAllChildren();
        _notches.DestroyAllChildren();
        _secretSlots.Clear();
        StopSearch();
    }

    public override void Close()
    {
        if (!_isSearching)
            base.Close();
    }

    protected override bool PerformKey(string evt)
    {
        if (evt != InputEvents.Confirm || ControllerSelector.Instance.Initialized || _startButton is not { Active: true, IsEnabled: true })
            return base.PerformKey(evt);
        Search();
        return true;
    }

    /// <summary>Somebody pressed a secret: one that was found stays in sight.</summary>
    public void UpdateInfo(int index)
    {
        if (_secretSlots.ElementAtOrDefault(index) is not { Revealed: true } pressed)
            return;
        _selected = index;
        foreach (var slot in _secretSlots)
            slot.IsSelected = slot == pressed;
        Highlight(index);
    }

    /// <summary>The pointer or the focus rests on a secret.</summary>
    public void Highlight(int index)
    {
        if (_secretSlots.ElementAtOrDefault(index) is not { } slot)
            ShowTexts("", Texts.Current.Get("Search_Description"));
        else if (slot.Revealed)
            ShowTexts(Secrets[index].SecretName, DescriptionOf(Secrets[index]));
        else
            ShowTexts("", Texts.Current.Get("Search_CluesNotFound", Texts.DefaultSheet, Secrets[index].SuccessRate));
    }

    public void RemoveHighlight() => Highlight(_selected);

    private static string DescriptionOf(Secret secret) => secret.Type == Secret.SecretType.gold
        ? $"{secret.SecretDescription} ({Texts.Current.Get("Gold", parameters: secret.Amount)})"
        : secret.SecretDescription;

    private void ShowTexts(string name, string description)
    {
        _secretName.Text = name;
        _secretDescriptionLabel.Text = description;
        _secretDescriptionLabel.Position = new(0, name.Length > 0 ? -43 : -34);
    }

    private void ShowStatus()
    {
        _secretsStatusLabel.Text = Texts.Current.Get("Search_SecretsFound", Texts.DefaultSheet, _search.Clues, _search.MaxClues);
        _window?.Closer?.Active = !_isSearching;
        if (_startButton is not { } button)
            return;
        button.Active = !_isSearching && !_search.IsDone;
        button.Text = Party.Current.PlayersAlive() > 0
            ? Texts.Current.Get("Search_Button_Search", Texts.DefaultSheet, Helper.PriceOnButton(Game.Search.Cost))
            : Texts.Current.Get("Search_Button_MoreCharacters");
        button.IsEnabled = _search.IsPossible;
        button.ControllerHighlight(button.IsEnabled && !ControllerSelector.Instance.Initialized);
    }

    // Where on the bar a secret gives itself up; the last one is its end.
    private void AddNotch(float share)
    {
        if (share < 1)
            _notches.Add(new Sprite(Sprite.Plain, new(1.2f, 9)) { Name = "Notch", Colour = Skin.Ink.WithAlpha(0.55f), Depth = 2, Position = BarPlace + new Vector2((share - 0.5f) * BarWidth, 0) });
    }

    /// <summary>The town half searched.</summary>
    [Setup("search")]
    private static void ShowSearch()
    {
        BattleSetups.SeatParty("Place_BigTown", level: 6);
        Purse.Current.GainGold(1140);
        Session.DelayedAction(
            static () =>
            {
                if (Journey.Current.CurrentPlace is not { Secrets: [var first, ..] } place)
                    return;
                Journey.Current.UpdateCluesFound(place, first.SuccessRate + 1);
                Journey.Current.AddSecretFound(first.SecretKey);
                ScreenHelper.Instance.Trigger(PanelStates.Search);
                ScreenHelper.Instance.GetScreen<SearchScreen>("Panel-Search")?.UpdateInfo(0);
            },
            1.5f);
    }

    /// <summary>The purse is too light for it.</summary>
    [Setup("search-poor")]
    private static void ShowPoor()
    {
        ShowSearch();
        Purse.Current.SpendGold(1000);
    }

    /// <summary>The same while the party looks around.</summary>
    [Setup("search-dice")]
    private static void ShowDice()
    {
        ShowSearch();
        Session.DelayedAction(static () => ScreenHelper.Instance.GetScreen<SearchScreen>("Panel-Search")?.Search(), 2f);
    }
}
