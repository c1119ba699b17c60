using System.Numerics;

namespace FiveChairs.Screens;

// Keys and pad.
public sealed partial class BattleScreen
{
    private const float SurpriseSeconds = 3;
    private const float BreathSeconds = 0.6f;

    private double _addsUntil; // what is pressed; the player may move the focus before
    private double _lastAdded;
    private bool _isEnough; // the same
    private bool _choosesHimself; // he has moved it

    protected override int FirstFocus
    {
        get
        {
            // Nobody is led into a fight in which friends may fall: one more isn't added then, and whoever is too much is sent away.
            // The last one stays where nothing else would help: the party would only come back to it.
            var isLast = Formation.MonstersAlive == 1 && EasierKind < 0 && !PartyCare.IsNeeded;
            var wanted = CanAdd && !_isEnough ? _addMonsterButton
                : isLast || _choosesHimself || IsSafe(_difficulty) ? _startBattleBtn
                : Formation.GetTargetableMonsterSlots().Select(static place => place.Button).OfType<SimpleButton>().FirstOrDefault();
            return FocusButtons().ToList().IndexOf(wanted!); // none is in no list
        }
    }

    // Of those whom the party beats one to one.
    private int EasierKind
    {
        get
        {
            var worths = _placeMonstersTempInitialized.ConvertAll(Training.WorthOf);
            return worths.Exists(static worth => worth > 0) ? worths.IndexOf(worths.Max()) : NoIndex;
        }
    }

    private static bool IsSafe(float danger) => BattleProspect.OutlookAt(danger) == BattleOutlook.NobodyFalls;

    public override void OnAxisMovement(string evt, Vector2 movement)
    {
        if (movement != default)
            (_addsUntil, _isEnough, _choosesHimself) = (0, false, true);
        var selector = ControllerSelector.Instance;
        if (movement.X < 0 && _startBattleBtn is { IsEnabled: true } start && selector.CurrentSelection is not null && !selector.SampleMove(movement, out _))
            selector.MoveTo(start); // past the last monster
        else
            base.OnAxisMovement(evt, movement);
    }

    protected override bool PerformKey(string evt)
    {
        switch (evt)
        {
            case InputEvents.Confirm when _isEnough && IsMeantToAdd():
                ControllerSelector.Instance.CurrentSelection?.Object.PunchScale(new(0.12f), 0.4f);
                break;
            case InputEvents.TabLeft:
                PreviousMonster();
                break;
            case InputEvents.TabRight:
                NextMonster();
                break;
            case InputEvents.Action2:
                AddMonster();
                break;
            case InputEvents.Action3:
                RemoveRandomMonster();
                break;
            default:
                return base.PerformKey(evt);
        }

        return true;
    }

    // The focus has gone on by itself: who still taps the key is busy adding, and takes a breath before beginning.
    private bool IsMeantToAdd()
    {
        var isBusy = Clock.Current.Real < _addsUntil;
        _addsUntil = isBusy ? Math.Min(Clock.Current.Real + BreathSeconds, _lastAdded + SurpriseSeconds) : 0; // whoever taps on for ever gets on, too
        return isBusy;
    }

    // Who stands on the table can be reached, and the battle may begin by now.
    private static void RefreshFocus() => ControllerSelector.Instance.Reset(); // it comes back at the end of the frame
}
