/*
 * Lays the guests out as slots in one nest and slides the nest until the chosen slot is at x 0.
 * Pressing another slot, stepping, or dragging nearer to another one goes through SetCurrent,
 * which keeps _selectedPlayer in range, lights the slot and has ShowCurrent renew the texts.
 * Populate rebuilds the slots whenever the party changes, and BendRow sets their heights each
 * frame from where the nest is.
 */
namespace FiveChairs.Screens;

// Those who wait, in a row that bends away from the middle. It moves so that the chosen one stands there.
public sealed partial class TavernScreen
{
    private const float SpriteSpacing = 92;
    private const float RowHeight = 23;
    private const float Bend = 1.6f;
    private const float MoveSeconds = 0.5f;

    private readonly SceneObject _slotNest = new("Row") { Position = new(0, RowHeight) };
    private readonly List<TavernSlot> _slots = [];
    private int _selectedPlayer;

    /// <summary>Chooses somebody; the chosen one again opens its sheet.</summary>
    public void SelectSlot(int i)
    {
        if (i == _selectedPlayer)
            OpenSheet();
        else
            SetCurrent(i, move: true);
    }

    /// <summary>Goes along the row, as far as it reaches.</summary>
    public void Step(int way)
    {
        SetCurrent(_selectedPlayer + way, move: true);
        ControllerSelector.Instance.Reset();
    }

    /// <summary>
    /// A slide still under way would pull against the hand.
    /// </summary>
    public void StartDragCharacters() => _slotNest.StopTweens();

    public void DragCharacters(float way)
    {
        // The row stops with its first or last slot in the middle: four guests allow x from -276
        // to 0. At -130 the nearest is 1.41, so slot 1; at -140 it is 1.52, so slot 2. The choice
        // changes without a slide, since the hand still holds the row; FinishDragCharacters brings
        // it to rest.
        var x = Math.Clamp(_slotNest.Position.X + way, -SpriteSpacing * Math.Max(0, _slots.Count - 1), 0);
        _slotNest.Position = new(x, RowHeight);
        var nearest = (int)MathF.Round(-x / SpriteSpacing);
        if (nearest != _selectedPlayer)
            SetCurrent(nearest, move: false);
    }

    public void FinishDragCharacters() => ShowCurrent(move: true);

    private void Populate()
    {
        UpdateChairButtons();
        _slotNest.DestroyAllChildren();
        _slots.Clear();
        for (var i = 0; i < Guests.Count; i++)
            _slots.Add(_slotNest.Add(new TavernSlot(this, Guests[i], i) { Position = new(i * SpriteSpacing, 0) }));
        // No Master gives null and somebody on a chair gives a negative number; either way the
        // middle guest is chosen, index 2 of five.
        var chosen = Master?.LastSelectedChair - Constants.MaxPlayerCharacters;
        SetCurrent(chosen is >= 0 ? chosen.Value : Guests.Count / 2, move: true);
        ControllerSelector.Instance.Reset();
    }

    private void SetCurrent(int value, bool move)
    {
        // An empty row gives index 0, where Selected finds nobody.
        _selectedPlayer = Math.Clamp(value, 0, Math.Max(0, _slots.Count - 1));
        for (var i = 0; i < _slots.Count; i++)
            _slots[i].IsSelected = i == _selectedPlayer;
        ShowCurrent(move);
    }

    private void ShowCurrent(bool move)
    {
        _playerDescription.Active = _resetButton.Active = Selected is not null;
        _emptyNote.Active = Selected is null;
        _emptyNote.Key = Enumerable.Range(0, Constants.MaxPlayerCharacters).Any(Party.Current.IsFreeChair) ? "Tavern_Empty" : "Tavern_Full";
        if (Selected is { } member)
        {
            var level = Texts.Current.Get("Character_Level_Short", parameters: member.Level);
            _playerDescriptionLabel.Text = Helper.Listed([member.CharacterClass.NameOf(member), level]);
            // Measured after the text is set, as the tag and both step keys take their places from
            // it: text 100 wide makes a tag of 136, with the keys at -70 and 90.
            _playerDescription.Size = _playerDescription.Size with { X = _playerDescriptionLabel.PrintedSize.X + 36 };
            _stepKeys[0].Show(_slots.Count > 1 ? InputEvents.TabLeft : "", new((-_playerDescription.Size.X / 2) - 2, -6));
            _stepKeys[1].Show(_slots.Count > 1 ? InputEvents.TabRight : "", new((_playerDescription.Size.X / 2) + 22, -6));
        }

        if (!move)
            return;
        _slotNest.StopTweens();
        _slotNest.MoveTo(new(-SpriteSpacing * _selectedPlayer, RowHeight), MoveSeconds, Ease.ExpoOut, realTime: true);
    }

    private void BendRow()
    {
        foreach (var slot in _slots)
        {
            // Distance from the middle counted in slots, so the bend follows a slide or drag as it
            // goes: two slots away on either side gives 1.6 * 4 = 6.4.
            var places = (_slotNest.Position.X + slot.Position.X) / SpriteSpacing;
            slot.Position = slot.Position with { Y = Bend * places * places };
        }
    }
}
