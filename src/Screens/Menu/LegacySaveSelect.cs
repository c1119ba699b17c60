/*
 * Shows the local saves on card 0 and up to two copies from the backend on the cards after it.
 * Activated first draws the local card alone, then Look searches for copies behind a busy sign and
 * Show draws them again from the start. Every redraw goes through Fill, which reads _copies and
 * the page start _first, so whoever changes either must call it afterwards. Staying with the local
 * saves only closes the screen, while Select closes it and hands the chosen copy to the cloud save
 * service.
 */
namespace FiveChairs.Screens;

/// <summary>
/// Sets the saves here beside others that can be gone on with: from other computers, or put away earlier. Two of them fit; the
/// arrows bring more.
/// </summary>
public sealed class LegacySaveSelect : GameScreen
{
    public static ScreenRow Row =>
        new("Panel-LegacySaveSelect", ScreenList.SettingsDepth, static () => [new LegacySaveSelect()], PanelStates.LegacySaveSelect);

    private const float CardDistance = 168;
    private const float CardHeight = 17;
    private const float ButtonHeight = -55;
    private const float HeadHeight = 42;
    private const float HeadDistance = 25;
    private const int ShownAtOnce = 2;

    // Side by side; see PlaceCards.
    private readonly SaveInfo[] _cards = [.. Enumerable.Range(0, 1 + ShownAtOnce).Select(static _ => new SaveInfo { Position = new(0, CardHeight) })];
    /// <summary>
    /// Runs parallel to _cards and _selectButtons: the same index means the same column, 0 for the
    /// saves here and 1 or 2 for the copies in sight.
    /// </summary>
    private readonly Panel[] _parties = [.. Enumerable.Range(0, 1 + ShownAtOnce).Select(static _ => new Panel
    {
        Name = "Party", Depth = ScreenList.SettingsDepth + 1, Position = new(0, CardHeight + 60),
    })];
    /// <summary>
    /// Filled in Wake, one per card and in card order, since Fill and PlaceCards reach the buttons
    /// by the card's index.
    /// </summary>
    private readonly List<SimpleButton> _selectButtons = [];
    private IReadOnlyList<SaveCopy> _copies = [];
    private SimpleButton? _earlier;
    private SimpleButton? _later;
    /// <summary>
    /// Index in _copies of the copy on card 1. Card 2 shows the one after it.
    /// </summary>
    private int _first;

    // On a new computer there is nothing to stay with.
    protected override int FirstFocus => _copies.Count > 0 && !SaveManager.Instance.HasSaves() ? 1 : 0;

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("Copies_Title", 536, 234, this, nameof(Close)));
        for (var i = 0; i < _cards.Length; i++)
        {
            window.Add(_cards[i]);
            window.Add(_parties[i]);
            // The first column stays with what is here and so only closes. The others pass i - 1,
            // which makes the parameter of Select count from 0 among the copies in sight.
            var button = window.Add(i == 0
                ? new SimpleButton("Copies_Stay", this, nameof(Close))
                : new SimpleButton("Copies_Select", this, nameof(Select), i - 1) { Look = ButtonLook.Blue });
            (button.Name, button.Size, button.Position) = ($"Select-{i}", new(130, 26), new(0, ButtonHeight));
            _selectButtons.Add(button);
        }

        window.Add(new Line("Copies_Note") { FontSize = Skin.SmallText, Colour = Skin.SoftInk, Position = new(0, -88), Size = new(330, 14) });
        _earlier = AddArrow("<", -1, 14);
        _later = AddArrow(">", 1, 42);

        SimpleButton AddArrow(string sign, int way, float x)
        {
            // The name carries the direction, "Turn-1" or "Turn1", and the same number goes to
            // Turn as its parameter.
            var arrow = window.Add(new SimpleButton("", this, nameof(Turn), way)
            {
                Name = $"Turn{way}", Look = ButtonLook.Brown,
                Size = new(24, 22), Position = new(CardDistance + x, -88),
            });
            arrow.Text = sign;
            return arrow;
        }
    }

    public override void Activated()
    {
        base.Activated();
        // An empty list draws the local card at once, and also drops the copies of an earlier
        // visit before the new search ends.
        Show([]);
        _ = Look();
    }

    /// <summary>Shows the ones before or after those in sight.</summary>
    public void Turn(int way)
    {
        // Moves by a whole page but never past the last copy. With five copies the start goes 0,
        // 2, 4, and the last page holds a single card. With no copies the upper bound would be -1,
        // which Clamp refuses, hence the inner Max.
        _first = Math.Clamp(_first + (way * ShownAtOnce), 0, Math.Max(0, _copies.Count - 1));
        Fill();
    }

    /// <summary>Goes on with the saves on this card.</summary>
    public void Select(int card)
    {
        // The card number is relative to the page: card 1 with _first at 2 means the copy at index
        // 3. Past the end of the list, or without a backend, nothing happens and the screen stays
        // open.
        if (BackendManager.Current is not { } backend || _copies.ElementAtOrDefault(_first + card) is not { } copy)
            return;
        Close();
        backend.CloudSave.Choose(copy);
    }

    public override void Close() => ScreenHelper.Instance.Trigger(PanelStates.MainMenu);

    private async Task Look()
    {
        // Without a backend there is nowhere to search, and the local card stays alone.
        if (BackendManager.Current is { } backend)
            Show(await IScreens.ShowBusyUntil(backend.CloudSave.FindCopies()));
    }

    private void Show(IReadOnlyList<SaveCopy> copies)
    {
        (_copies, _first) = (copies, 0);
        Fill();
        ControllerSelector.Instance.Reset(); // there are more buttons now
    }

    private void Fill()
    {
        var texts = Texts.Current;
        var here = SaveManager.Instance.SharedSave;
        // Strange copies do not compete for the newest time. The local time is always appended, so
        // Max has at least one value even when there are no copies.
        var newest = _copies.Where(static copy => !CloudSaveService.IsStrange(copy)).Select(static copy => copy.Played).Append(here.LastPlayedTime).Max();
        // OfType also drops slots whose record is null, so only campaigns that could be read are
        // counted.
        var campaigns = SaveManager.Instance.GetCampaignSaves().Select(static save => save.Data).OfType<SaveData.Campaign>().ToList();
        Put(0, "CloudSave_Conflict_Label_Local", here, campaigns);
        for (var i = 0; i < ShownAtOnce; i++)
        {
            var copy = _copies.ElementAtOrDefault(_first + i);
            // Card, party and button of a column appear and vanish together. On a last page with
            // one copy the third column is hidden.
            foreach (var part in (Component[])[_cards[i + 1], _parties[i + 1], _selectButtons[i + 1]])
                part.Active = copy is not null;
            if (copy is null)
                continue;
            Put(i + 1, copy.IsShared ? "CloudSave_Conflict_Label_Cloud" : "Copies_PutAway", copy.Saves.General, copy.Saves.Campaigns);
            // Comes after Put, so that what the card says about a stranger is set last and is not
            // replaced by the usual numbers.
            if (CloudSaveService.IsStrange(copy))
                _cards[i + 1].ShowStranger(copy);
        }

        PlaceCards();
        _earlier?.Active = _copies.Count > ShownAtOnce;
        _later?.Active = _copies.Count > ShownAtOnce;
        // The arrows stay in place at both ends and are only disabled there. With four copies,
        // "later" works at start 0, but not at 2, because 2 + 2 is no longer below 4.
        _earlier?.IsEnabled = _first > 0;
        _later?.IsEnabled = _first + ShownAtOnce < _copies.Count;

        void Put(int card, string title, SaveData.General general, List<SaveData.Campaign> games)
        {
            // Only the local side can be reported as not found. A copy without campaigns still
            // shows its general save and a count of 0.
            if (card == 0 && games.Count == 0)
            {
                _cards[card].Heading = texts.Get(title);
                _cards[card].ShowProblem("CloudSave_Conflict_SaveNotFound");
                Seat(_parties[card], []);
                return;
            }

            _cards[card].Heading = $"{texts.Get(title)} {SaveInfo.NewerOrOlder(general.LastPlayedTime == newest)}";
            _cards[card].Show(general, games.Count);
            // Seats the party of the slot played last. If that slot has no campaign in the list,
            // the first campaign stands in, and with none at all the seats stay empty.
            Seat(_parties[card], (games.Find(game => game.SlotNumber == general.LastPlayedSaveGameIndex) ?? games.FirstOrDefault())?.TableCharacters ?? []);
        }
    }

    // Few stand in the middle. Where there is more to leaf through, they keep their places.
    private void PlaceCards()
    {
        var last = Math.Min(_copies.Count, ShownAtOnce);
        for (var i = 0; i < _cards.Length; i++)
        {
            // Centres the columns in use around 0. No copies put card 0 at 0, one copy gives -84
            // and 84, and two or more give -168, 0 and 168. It counts all copies, not those on the
            // page, so nothing moves while turning.
            var x = (i - (last / 2f)) * CardDistance;
            foreach (var part in (Component[])[_cards[i], _parties[i], _selectButtons[i]])
                part.Position = part.Position with { X = x };
        }
    }

    // Faces are known sooner than numbers.
    private static void Seat(Panel place, List<SaveData.Character> party)
    {
        // Fill runs again on each turn of the page, and without this the new heads would join the
        // old ones.
        place.Object.DestroyAllChildren();
        for (var i = 0; i < party.Count; i++)
        {
            var head = new HeadIcon(HeadHeight) { Position = new(CenteringLayoutGroup.PlaceOf(i, party.Count, HeadDistance), 0) };
            place.Add(head);
            head.Setup(party[i]);
        }
    }

    [Setup("save-select")]
    private static void Show()
    {
        // Comes first because the campaigns it writes are read in the next line and shared by all
        // three copies.
        Setups.Open("slots");
        var games = SaveManager.Instance.GetCampaignSaves().Select(static save => save.Data).OfType<SaveData.Campaign>().ToList();
        for (var i = 0; i < 3; i++)
        {
            // The three copies differ in gold (640, 1280, 1920), in age (now, one and two days
            // ago) and in the slot played last (0, 1, 0).
            var general = new SaveData.General
            {
                FileName = SaveManager.SharedFileName, Gold = 640 * (i + 1),
                LastPlayedTime = Clock.Current.Now.AddDays(-i), LastPlayedSaveGameIndex = i % 2,
            };
            _ = BackendManager.Current?.CloudSave.PutAway(SaveCopy.Of(new(general, games)));
        }

        ScreenHelper.Instance.Trigger(PanelStates.LegacySaveSelect);
    }
}
