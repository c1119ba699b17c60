/*
 * Shows the current place with a lens on each secret, a bar of clues and a row for each party
 * member who may look. Activated reads the place into a new Search and builds lenses, covers,
 * notches and rows from it; Deactivated removes them again. A secret, its slot and its notch share
 * one index, which the slots hand back to UpdateInfo and Highlight. ShowParty works out the odds
 * and ShowStatus turns them into texts, bars, chances and the state of the button, so the party
 * has to come first. While _isSearching is set, the screen neither closes nor offers another
 * search.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The party looks around for what a place hides. Each who succeeds finds a clue, and each secret gives itself up at its number of clues.</summary>
public sealed partial class SearchScreen : GameScreen
{
    public static ScreenRow Row => new("Panel-Search", ScreenList.ScreenDepth, static () => [new SearchScreen()], PanelStates.Search)
    {
        Holds = HeldTalk.Remarks,
    };

    private const float Width = 548;
    private const float Height = 262;
    private const float SlotGap = 80;
    private const float BarWidth = 322;
    private const float RowsX = 183;
    private const float HighestRow = 76;

    private static readonly Colour NotchColour = Skin.Ink.WithAlpha(0.8f);
    private static readonly Vector2 ViewPlace = new(-82, 14);
    private static readonly Vector2 BarPlace = new(-67, -103);
    /// <summary>
    /// The caption's middle lies 4 above the lower edge of the view: 190 / 2 - 4 is 91, and 14 - 91
    /// gives -77. Static fields are set in the order they are written, so ViewPlace has to stand
    /// before this one.
    /// </summary>
    private static readonly Vector2 CaptionPlace = ViewPlace - new Vector2(0, (SearchView.Size.Y / 2) - 4);

    private readonly SearchView _view = new() { Name = "View", Position = ViewPlace };
    private readonly SceneObject _secretsNest = new("Secrets") { Position = ViewPlace };
    private readonly SceneObject _searchersNest = new("Searchers") { Position = new(RowsX, HighestRow) };
    private readonly SceneObject _notches = new("Notches");
    private readonly List<SecretSlot> _secretSlots = [];
    private readonly List<SearcherRow> _searchers = [];
    private readonly ProgressBar _nextBar = new(new(BarWidth, 13), "ui-bar-wide", "ui-bar-wide-grey") { Name = "Next clues", Position = BarPlace };
    /// <summary>
    /// Lies over _nextBar at the same place and has an empty sprite for its first picture, so the
    /// stretch between the clues held and those expected stays visible.
    /// </summary>
    private readonly ProgressBar _cluesBar = new(new(BarWidth, 13), Sprite.Empty, "ui-bar-wide-full") { Name = "Clues", Position = BarPlace, Depth = 1 };
    private readonly Line _heading = new() { Name = "Heading", FontSize = Skin.HeadingText, Position = new(RowsX, 102), Size = new(150, 14), Depth = 13 };
    private readonly Line _secretsStatusLabel = new()
    {
        Name = "Status", FontSize = Skin.SmallText,
        Position = new(BarPlace.X, -117.5f), Size = new(BarWidth, 10), Depth = 13,
    };
    private readonly Line _likeliest = new() { Name = "Likeliest", Position = new(RowsX, -56), Size = new(150, 14), Depth = 13 };
    private readonly Sprite _caption = Skin.Frame("ui-tag", 336, 27);
    private readonly Line _secretName = new() { Name = "Name", Position = CaptionPlace + new Vector2(0, 6), Size = new(326, 11), Depth = 13 };
    private readonly Line _secretDescriptionLabel = new() { Name = "Description", FontSize = Skin.SmallText, MaxLines = 2, Colour = Skin.SoftInk, Depth = 13 };
    private WindowFrame? _window;
    private SimpleButton? _startButton;
    /// <summary>
    /// An empty place and no chances keep both fields usable until Activated and ShowParty put in
    /// the real ones.
    /// </summary>
    private Search _search = new(new());
    private ClueOdds _odds = new([]);
    private int _selected = -1;

    private static GameManager Session => GameManager.Instance;

    private IReadOnlyList<Secret> Secrets => _search.Secrets;

    /// <summary>
    /// The last clue alone does not end it: while a search still runs, the heading and the
    /// introduction keep their earlier wording.
    /// </summary>
    private bool IsOver => !_isSearching && _search.IsDone;

    private string Introduction => Texts.Current.Get(IsOver ? "Search_Done" : "Search_Description");

    /// <summary>
    /// From 0 to 1: 3 clues of 12 give 0.25. A place without secrets may need no clues, and the 1
    /// keeps that from dividing by zero.
    /// </summary>
    private float ShareOfClues => _search.Clues / (float)Math.Max(1, _search.MaxClues);

    /// <summary>
    /// Prefers the secret at _foundNow. At -1 there is no such slot, so the search button is wanted
    /// instead. A button that is not among the focus buttons gives -1, which Max turns into the
    /// first of them.
    /// </summary>
    protected override int FirstFocus
    {
        get
        {
            var wanted = _secretSlots.ElementAtOrDefault(_foundNow)?.Button ?? _startButton;
            return Math.Max(0, FocusButtons().ToList().FindIndex(button => button == wanted));
        }
    }

    /// <summary>
    /// Builds what is the same for every place. Whatever depends on the place waits for Activated,
    /// which relies on the window and the button made here.
    /// </summary>
    public override void Wake()
    {
        Add(new Shade());
        _window = Add(new WindowFrame("", Width, Height, this, nameof(Close)));
        _window.Add(_view);
        _window.Object.Add(_secretsNest);
        (_caption.Position, _caption.Depth) = (CaptionPlace, 12);
        _window.Add(_caption);
        _window.Add(new Sprite("map_info_investigation", new Vector2(20)) { Name = "Glass", Position = new(-246, -104), Depth = 1 });
        _window.Add(_nextBar);
        _window.Add(_cluesBar);
        _window.Object.Add(_notches);
        _window.Object.Add(_searchersNest);
        foreach (var line in (Line[])[_heading, _secretsStatusLabel, _likeliest, _secretName, _secretDescriptionLabel])
            _window.Add(line);
        _startButton = _window.Add(new SimpleButton("Search_Button_Search", this, nameof(Search))
        {
            Name = "Search", Size = new(142, 36), Position = new(RowsX, -87), NeedsCalm = true,
        });
    }

    public override void Activated()
    {
        base.Activated();
        // Outside of any place an empty one stands in, so that the rest runs without further
        // checks.
        var place = Journey.Current.CurrentPlace ?? new();
        // Has to come before the loop and the texts, since Secrets, IsOver and ShareOfClues all
        // read from it.
        _search = new(place);
        (_selected, _foundNow, _isSearching) = (-1, -1, false);
        _window?.Title.Text = Texts.Current.Get("Search_Title", Texts.DefaultSheet, place.PlaceName);
        _window?.Activated(); // the ribbon fits the title
        _view.Show(place);
        _cluesBar.Value = ShareOfClues;
        // Each round adds one slot and one notch, found or not, so that index i means the same
        // secret in _secretSlots, _notches and Secrets.
        for (var i = 0; i < Secrets.Count; i++)
        {
            _secretSlots.Add(_secretsNest.Add(new SecretSlot(Secrets[i], this, i) { Position = SpotOf(i) }));
            if (Secrets[i].Cover.Length > 0)
                _view.Cover(Secrets[i].Cover, SpotOf(i));
            // What was found on an earlier visit is lit at once; its slot shows it openly from the
            // start.
            if (Secrets[i].Found)
                _view.Light(SpotOf(i), isSlow: false, Secrets[i].Cover.Length > 0);
            AddNotch(Secrets[i].SuccessRate / (float)_search.MaxClues);
        }

        // The focus ways need all the slots, and ShowStatus needs the odds that ShowParty works
        // out, so these calls keep their order.
        LeadToSearch();
        ShowTexts("", Introduction);
        ShowParty();
        ShowStatus();
        HUD.Instance?.PlayerHUDs.ForEach(static portrait => portrait.EnableLevelUpAnimation(false)); // the star would stand on the window's frame
    }

    /// <summary>
    /// Empties what Activated fills. Activated only adds to the slots and notches, so anything left
    /// here would stand twice at the next visit and shift the indices.
    /// </summary>
    public override void Deactivated()
    {
        base.Deactivated();
        ControllerSelector.Instance.Close(exit: false);
        _secretsNest.DestroyAllChildren();
        _notches.DestroyAllChildren();
        _secretSlots.Clear();
        ClearParty();
        StopSearch();
        HUD.Instance?.UpdatePlayerIndicators();
    }

    /// <summary>
    /// A running search holds the screen open; ShowStatus hides the window's closer for the same
    /// time.
    /// </summary>
    public override void Close()
    {
        if (!_isSearching)
            base.Close();
    }

    protected override bool PerformKey(string evt)
    {
        // The confirm key starts the search only while the controller's selector is not in use,
        // for then it has to press what is focused. A missing, hidden or disabled button also
        // leaves the key to the base.
        if (evt != InputEvents.Confirm || ControllerSelector.Instance.Initialized || _startButton is not { Active: true, IsEnabled: true })
            return base.PerformKey(evt);
        _startButton.ControllerClick();
        return true;
    }

    /// <summary>Somebody pressed a secret: one that was found stays in sight.</summary>
    public void UpdateInfo(int index)
    {
        // An index out of range or a secret still hidden changes nothing, and the earlier
        // selection stays.
        if (_secretSlots.ElementAtOrDefault(index) is not { Revealed: true } pressed)
            return;
        // Kept so that RemoveHighlight can come back to this secret when the pointer leaves
        // another.
        _selected = index;
        foreach (var slot in _secretSlots)
            slot.IsSelected = slot == pressed;
        Highlight(index);
    }

    /// <summary>The pointer or the focus rests on a secret.</summary>
    public void Highlight(int index)
    {
        // Goes through all the slots, not only the one meant, so the one pointed at before is
        // reset. With -1 none matches, and the introduction comes back.
        for (var i = 0; i < _secretSlots.Count; i++)
            PointAt(i, i == index);
        if (_secretSlots.ElementAtOrDefault(index) is not { } slot)
        {
            ShowTexts("", Introduction);
            return;
        }

        var secret = Secrets[index];
        // A hidden secret tells only how many clues it takes. Its name and what it holds wait
        // until the slot is revealed, which can be a moment before its ring has opened.
        if (slot.Revealed)
            ShowTexts(Helper.Labelled(secret.SecretName, FindIn(secret)), secret.SecretDescription);
        else
            ShowTexts("", Texts.Current.Get(secret.SuccessRate == 0 ? "Search_OnTop" : "Search_CluesNotFound", Texts.DefaultSheet, secret.SuccessRate));
    }

    /// <summary>
    /// Falls back to the selected secret, or with -1 to the introduction.
    /// </summary>
    public void RemoveHighlight() => Highlight(_selected);

    private static string FindIn(Secret secret)
    {
        var texts = Texts.Current;
        // Gold needs no look-up, only its amount.
        if (secret.Type == Secret.SecretType.gold)
            return texts.Get("Gold", parameters: secret.Amount);
        // Tries an item with its count first, then one of the Goodies of that name, and at last
        // the bare parameter, so that there is a text even for a name neither knows.
        var name = secret.GetItem()?.CountedName(secret.Amount)
            ?? GameLibrary.Instance.Goodies.Find(piece => piece.Name == secret.Parameter)?.TranslatedName
            ?? secret.Parameter;
        return secret.Type == Secret.SecretType.recipe ? texts.Get("Search_Recipe", parameters: name) : name;
    }

    private void ShowTexts(string name, string description)
    {
        _secretName.Text = name;
        _secretDescriptionLabel.Text = description;
        // With a name above it, the description gets 11 of height and moves down by 5. Without one
        // it takes the whole 22, centred on the caption.
        var room = name.Length > 0 ? 11 : 22;
        (_secretDescriptionLabel.Size, _secretDescriptionLabel.Position) = (new(326, room), CaptionPlace - new Vector2(0, name.Length > 0 ? 5 : 0));
    }

    // Without a spot of its own a secret stands in a row with the others.
    private Vector2 SpotOf(int index) => Secrets[index].Spot is [var x, var y]
        ? SearchView.SpotAt(new(x, y))
        : new(CenteringLayoutGroup.PlaceOf(index, Secrets.Count, SlotGap), 0);

    // Lenses lie wherever their secrets do: from each of them a direction leads to the next, and on to the search.
    private void LeadToSearch()
    {
        // Sorted by where they stand from left to right, not by index, so that left and right on
        // the controller match what is seen.
        var secrets = _secretSlots.OrderBy(static slot => slot.Position.X).Select(static slot => slot.Button);
        List<SimpleButton> buttons = [.. secrets, _startButton!]; // made when the screen woke
        for (var i = 0; i < buttons.Count; i++)
        {
            var way = FocusWay.From(buttons[i]);
            (way.Left, way.Right) = (buttons.ElementAtOrDefault(i - 1), buttons.ElementAtOrDefault(i + 1));
            // Down leads from any lens straight to the search; the search itself, last in the
            // list, has nothing below it. At both ends ElementAtOrDefault gives null, so the ways
            // do not run in a circle.
            way.Down = i < buttons.Count - 1 ? _startButton : null;
        }
    }

    // Both the lens and its notch tell which belongs to which.
    private void PointAt(int index, bool isPointedAt)
    {
        _secretSlots[index].IsPointedAt = isPointedAt;
        // Only a secret still hidden brightens its notch; for a revealed one it keeps the usual
        // colour even when pointed at.
        if (_notches.Children.ElementAtOrDefault(index)?.Find<Sprite>() is { } notch)
            notch.Colour = isPointedAt && !_secretSlots[index].Revealed ? Skin.Paper : NotchColour;
    }

    private void ShowParty()
    {
        ClearParty();
        var party = Game.Search.ChancesOfParty();
        // The odds of the whole party come from the same chances that the rows show.
        _odds = new([.. party.Select(static one => one.Chance)]);
        // The count is read before the new row is added: the first stands at 0, the second at -27,
        // the third at -54.
        foreach (var (member, chance) in party)
            _searchers.Add(_searchersNest.Add(new SearcherRow(member, chance) { Position = new(0, -_searchers.Count * SearcherRow.Step) }));
    }

    private void ClearParty()
    {
        _searchersNest.DestroyAllChildren();
        _searchers.Clear();
    }

    private void ShowStatus()
    {
        // Open means that a search could bring something: none is running, clues are left and
        // somebody is alive to look.
        var isOpen = !_isSearching && !_search.IsDone && Party.Current.PlayersAlive() > 0;
        // Never more than is left: with 10 of 12 clues and 3 as the likeliest number, it is 2.
        // Zero also picks the other texts below.
        var next = isOpen ? Math.Min(_odds.Likeliest, _search.MaxClues - _search.Clues) : 0;
        var status = next > 0 ? "Search_NextClues" : "Search_SecretsFound";
        _secretsStatusLabel.Text = Texts.Current.Get(status, Texts.DefaultSheet, _search.Clues, _search.MaxClues, next);
        _likeliest.Active = isOpen;
        // Counts hidden secrets whose missing clues are sure to come: one at 5 with 4 clues found
        // needs 1 more, and the chance of at least 1 has to be full.
        var certain = Secrets.Count(secret => !secret.Found && _odds.AtLeast(secret.SuccessRate - _search.Clues) >= 1);
        _likeliest.Text = certain > 0
            ? Texts.Current.Get("Search_Certain", Texts.DefaultSheet, certain)
            : Texts.Current.Get(next > 0 ? "Search_Likeliest" : "Search_LikeliestNone", Texts.DefaultSheet, next);
        // Reaches as far as the next search is likely to lead: 4 clues and 2 more of 12 give 0.5.
        // With nothing to expect it ends where the clues do.
        _nextBar.Value = (_search.Clues + next) / (float)Math.Max(1, _search.MaxClues);
        // Null takes the chance off the lens while no search can be started.
        for (var i = 0; i < _secretSlots.Count; i++)
            _secretSlots[i].Chance = isOpen ? _odds.AtLeast(Secrets[i].SuccessRate - _search.Clues) : null;
        _window?.Closer?.Active = !_isSearching;
        _heading.Text = Texts.Current.Get(IsOver ? "Search_PartyDone" : "Search_Party");
        if (IsOver) // there is nothing to have a chance of
            _searchers.ForEach(static searcher => searcher.Finish());
        if (_startButton is not { } button)
            return;
        // Hidden while a search runs or nothing is left. Otherwise it stays in sight, and
        // IsEnabled below tells whether it can be pressed.
        button.Active = !_isSearching && !_search.IsDone;
        button.Text = Party.Current.PlayersAlive() > 0
            ? Texts.Current.Get("Search_Button_Search", Texts.DefaultSheet, Helper.PriceOnButton(Game.Search.Cost))
            : Texts.Current.Get("Search_Button_MoreCharacters");
        button.IsEnabled = _search.IsPossible;
        // Marked as chosen only while the pointer is aside and the selector is not in use, when
        // PerformKey lets the confirm key press it.
        button.ControllerHighlight(button.IsEnabled && Devices.Current.Pointer.IsAside && !ControllerSelector.Instance.Initialized);
    }

    // Where on the bar a secret gives itself up; the last one is its end. Its pale edge shows it on the empty part, too.
    private void AddNotch(float share)
    {
        // The notch at the end gets no width instead of being left out, because PointAt finds
        // notches by the index of their secret.
        var notch = _notches.Add(new Sprite(Sprite.Plain, new(share < 1 ? 1.6f : 0, 10)) { Name = "Notch", Colour = NotchColour, Depth = 4 });
        // The share counts from the left end, the position from the middle: 0.25 gives -0.25 *
        // 322, so 80.5 to the left.
        notch.Position = BarPlace + new Vector2((share - 0.5f) * BarWidth, 0);
        notch.Add(new Sprite(Sprite.Plain, new(share < 1 ? 2.8f : 0, 10)) { Colour = Skin.Paper.WithAlpha(0.45f), Depth = 3 });
    }

    /// <summary>The town half searched.</summary>
    [Setup("search")]
    private static void ShowSearch() => ShowSearchOf("Place_BigTown");

    /// <summary>Any place: <c>--scene search:Place_AirPirate</c>.</summary>
    [Setup("search:")]
    private static void ShowSearchOf(string placeName)
    {
        BattleSetups.SeatParty(placeName, level: 6);
        Purse.Current.GainGold(1140);
        // The clues and the found secret are entered before the screen is triggered, since it
        // reads them when it is activated. UpdateInfo comes last, for it needs the slot. A place
        // without secrets opens nothing.
        Session.DelayedAction(
            static () =>
            {
                if (Journey.Current.CurrentPlace is not { Secrets: [var first, ..] } place)
                    return;
                Journey.Current.UpdateCluesFound(place, first.SuccessRate + 1);
                Journey.Current.AddSecretFound(first.SecretKey);
                ScreenHelper.Instance.Trigger(PanelStates.Search);
                ScreenHelper.Instance.GetScreen<SearchScreen>()?.UpdateInfo(0);
            },
            1.5f);
    }

    /// <summary>The purse is too light for it.</summary>
    [Setup("search-poor")]
    private static void ShowPoor()
    {
        // The party gets its gold first, then loses 1000 of those 1140.
        ShowSearch();
        Purse.Current.SpendGold(1000);
    }

    /// <summary>The same while the party looks around.</summary>
    [Setup("search-dice")]
    private static void ShowDice()
    {
        ShowSearch();
        // The glasses are put on at 1.2 seconds, before the screen opens at 1.5 and asks for the
        // chances. The search starts at 2, when the screen is there.
        Session.DelayedAction(TakeGlasses, 1.2f);
        Session.DelayedAction(static () => ScreenHelper.Instance.GetScreen<SearchScreen>()?.Search(), 2f);

        static void TakeGlasses()
        {
            if (GameLibrary.Instance.FindItem("Magnifying Glass") is not { } glass)
                return;
            foreach (var member in Party.Current.Players.Values.Take(2))
                member.Equipment.EquipItem(glass, 0, load: false, fromInventory: false);
        }
    }
}
