/*
 * Runs one search from the press of the button to the last find. Search starts the coroutine
 * SearchStuff, which rolls the party's dice, hands the number of successes to _search, flies the
 * clues to the bar and then opens the slots one by one. PlayClueFoundEffect listens to the dice
 * and puts up a glass for each success; CollectClues clears them away. _isSearching keeps a second
 * search out, and StopSearch tidies up when one is cut short.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The search itself: dice, clues, and what comes to light.
public sealed partial class SearchScreen
{
    private const float SingleDieSeconds = 0.4f;
    private const float BarSeconds = 0.5f;
    private const float SlotSeconds = 0.3f;
    private const float RiseSeconds = 0.3f;
    private const float FlySeconds = 0.45f;

    // One for each success, over the dice.
    private readonly SceneObject _clueEffects = new("Clue effects", new Panel { Depth = RollPartyDicesScreen.Depth + 1 });
    /// <summary>
    /// Kept so that StopSearch can still take the listener off when the coroutine doesn't get that
    /// far.
    /// </summary>
    private RollPartyDicesScreen? _dice;
    private bool _isSearching;
    private int _foundNow = -1; // by the last search

    /// <summary>Sends the party looking.</summary>
    public void Search()
    {
        if (_isSearching || !_search.IsPossible || ScreenHelper.Instance.GetScreen<RollPartyDicesScreen>() is not { } dice)
            return;
        // Set before the coroutine runs, so that another press finds it.
        _isSearching = true;
        _dice = dice;
        Run(SearchStuff(dice));
    }

    private IEnumerator<Wait> SearchStuff(RollPartyDicesScreen dice)
    {
        ControllerSelector.Instance.Close(exit: false);
        ShowTexts("", Introduction);
        (_foundNow, var clues) = (-1, _search.Clues);
        ShowStatus();
        foreach (var searcher in _searchers)
            searcher.State = SearcherState.Looks;
        // A member without a row gets null for a place.
        dice.LayInto(member => _searchers.Find(searcher => searcher.Member == member)?.DiePlace);
        // Hung in at the first search only; later ones use it again.
        if (_clueEffects.Parent is null)
            Object.Add(_clueEffects);
        // Has to stand before the roll, and come off after it: left on, the next search would put
        // up two glasses for each success.
        dice.DiceRolled += PlayClueFoundEffect;
        IReadOnlyList<Secret> found = [];
        // Successes of true, false, true make Find(2). What it returns is kept for the texts and
        // the bag below.
        yield return Wait.For(dice.RollPartyDices(
            AttributeRollType.Mind, Party.Current.GetBonusToInvestigateRoll(), SingleDieSeconds, useLabelEffects: false,
            successes => found = _search.Find(successes.Count(static success => success))));
        dice.DiceRolled -= PlayClueFoundEffect;

        RemoveHighlight();
        // The glasses fly to where the bar ends now, so they must land before it starts to grow.
        yield return Wait.For(CollectClues());
        foreach (var searcher in _searchers)
            searcher.State = SearcherState.Waits;
        ShowStatus();
        TweenSliderValue.Begin(_cluesBar, BarSeconds, ShareOfClues);
        // Slots and Secrets share their index. Slots opened by earlier searches cost no time: with
        // two of five open, the round takes 3 times 0.3 seconds.
        for (var i = 0; i < _secretSlots.Count; i++)
        {
            if (_secretSlots[i].Revealed)
                continue;
            if (Secrets[i].Found)
            {
                _view.Light(SpotOf(i), isSlow: true, Secrets[i].Cover.Length > 0);
                _secretSlots[i].Reveal();
                UpdateInfo(i);
                // With several finds the last one stays, and gets the focus.
                _foundNow = i;
            }
            else
            {
                _secretSlots[i].Tremble();
            }

            yield return Wait.Seconds(SlotSeconds);
        }

        _isSearching = false;
        ShowStatus();
        if (_search.Clues == clues && found.Count == 0) // some finds need no clue
            ShowTexts("", Texts.Current.Get("Search_Nothing"));
        ControllerSelector.Instance.Close(exit: false); // who pressed a key meanwhile has a focus that doesn't know the button
        // Without a find, the focus may stay on the button.
        if (_foundNow < 0)
            yield break;
        _startButton?.ControllerHighlight(false);
        ControllerSelector.Instance.ShowAnew(); // on what was found: the next press pays for nothing
        // Secrets that hold no item drop out here, and the player is told only if something had no
        // room.
        if (Bag.Current.WithoutRoom(found.Select(static secret => secret.GetItem()).OfType<Item>()) is { Count: > 0 } sentHome)
            Bag.Current.TellOfStash(sentHome.Count, sentHome);
    }

    // A glass comes up beside the die and waits for the others.
    private void PlayClueFoundEffect(DiceHelper die, bool success)
    {
        if (!success)
            return;
        // The event names no member, so the nearest row counts as the one who rolled. Without rows
        // this is null, and the glass rises at the die itself.
        var searcher = _searchers.MinBy(row => Vector2.DistanceSquared(row.DiePlace, die.Object.ScenePosition));
        searcher?.State = SearcherState.IsDone;
        var glass = _clueEffects.Add(new Sprite("map_info_investigation", new Vector2(20)) { Name = "Clue" });
        glass.Position = _clueEffects.FromScene(searcher?.CluePlace ?? die.Object.ScenePosition);
        glass.Scale = new(0.3f);
        glass.Object.ScaleTo(Vector2.One, RiseSeconds, Ease.BackOut);
    }

    private IEnumerator<Wait> CollectClues()
    {
        // The tip of the filled part, measured from the middle of the bar: a value of 0.5 adds
        // nothing, 0.25 goes a quarter of the width to the left.
        var goal = _clueEffects.FromScene(_cluesBar.Object.ScenePosition) + new Vector2((_cluesBar.Value - 0.5f) * BarWidth, 0);
        // A list of its own, because glasses leave the children as they land.
        var glasses = _clueEffects.Children.ToList();
        foreach (var glass in glasses)
        {
            // A glass may still be rising, and that tween would pull against the new scale.
            glass.StopTweens();
            glass.MoveTo(goal, FlySeconds, Ease.CubicInOut).Landed = glass.Destroy;
            glass.ScaleTo(new(0.5f), FlySeconds, Ease.CubicInOut);
        }

        // Without a success there is nothing to wait for.
        if (glasses.Count > 0)
            yield return Wait.Seconds(FlySeconds);
    }

    private void StopSearch()
    {
        // Also works before any search: without dice nothing happens, and taking off a listener
        // that isn't on changes nothing.
        _dice?.DiceRolled -= PlayClueFoundEffect;
        _clueEffects.DestroyAllChildren();
        _isSearching = false;
    }
}
