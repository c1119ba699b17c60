namespace FiveChairs.Screens;

/// <summary>
/// An effect that somebody plays by hand: it sets up props around figures and moves them. Whatever ends it (its own end, its
/// skill, the battle, the loss of its target), all that it set up or changed is put back.
/// </summary>
public abstract class ScriptedEffect : Component, ICustomAnimationEffect
{
    private readonly List<Spot> _spots = [];
    private readonly List<Character> _hidden = [];
    private readonly List<Action> _undo = [];
    private readonly float _pace = DelayManager.Instance.Haste;
    private Character? _target;
    private float _age;
    private bool _isFight;
    private bool _hasBegun;

    /// <summary>Seconds after which it ends, whatever it waits for. Nothing may hold up a battle.</summary>
    protected virtual float LongestSeconds => 8;

    /// <summary>Its owner ends it: a buff, a skill that somebody has.</summary>
    public virtual bool IsLasting => false;

    /// <summary>When its buff ends it has something to show yet, and goes by itself.</summary>
    public virtual bool TakesLeave => false;

    /// <summary>It needs no figure, so that it also begins where nobody starts it.</summary>
    protected virtual bool StartsItself => false;

    /// <summary>Settings from the template.</summary>
    public EffectScript Settings { get; set; } = new();

    protected Effect Effect => field ??= Get<Effect>();

    public IEnumerator<Wait> DoCustomStuff(Character? target, Effect effect, Character? caster)
    {
        (_target, _isFight, _hasBegun) = (target, IsFight, true);
        return Play(target, caster);
    }

    /// <summary>The scene itself, written here when it needs nobody. It ends with <see cref="End"/>, or when the effect's time is up.</summary>
    protected virtual IEnumerator<Wait> Play(Character? target, Character? caster) => target is null ? Nothing() : PlayAt(At(target), caster);

    /// <summary>A scene that needs a target.</summary>
    protected virtual IEnumerator<Wait> PlayAt(Spot spot, Character? caster) => caster is null ? Nothing() : PlayBetween(spot, caster);

    /// <summary>A scene that needs somebody who does it, too.</summary>
    protected virtual IEnumerator<Wait> PlayBetween(Spot spot, Character caster) => Nothing();

    /// <summary>Who it needs isn't there.</summary>
    protected IEnumerator<Wait> Nothing()
    {
        End();
        yield break;
    }

    public override void Start()
    {
        if (StartsItself && !_hasBegun)
            Run(DoCustomStuff(null, Effect, null));
    }

    public override void EachFrame()
    {
        _age += Clock.Current.GameDelta;
        if (_target is { IsDestroyed: true } || (!IsLasting && (_age > LongestSeconds || (_isFight && !IsFight))))
            End();
    }

    // Its layer was hidden, and with it all routines: nobody would end it any more.
    public override void Deactivated()
    {
        if (IsLasting)
            return;
        Restore();
        Destroy();
    }

    public override void Destroyed() => Restore();

    /// <summary>Seconds of the scene: fewer when many enemies act in a row.</summary>
    protected Wait Pause(float seconds) => Wait.Seconds(seconds / _pace);

    protected void End()
    {
        Restore();
        Effect.Active = false; // nothing of it goes on in this frame
        Effect.Destroy();
    }

    /// <summary>The place around a figure; the same each time.</summary>
    protected Spot At(Character figure)
    {
        if (_spots.Find(known => known.Figure == figure && !known.IsDestroyed) is { } spot)
            return spot;
        spot = Spot.On(figure);
        _spots.Add(spot);
        return spot;
    }

    /// <summary>Takes a figure out of sight; it comes back at the latest when the effect ends.</summary>
    protected void Hide(Character figure)
    {
        HiddenFigure.Hide(figure, this);
        _hidden.Add(figure);
    }

    protected void Show(Character figure)
    {
        if (_hidden.Remove(figure))
            HiddenFigure.Show(figure, this);
    }

    /// <summary>No red blink spoils the flashes of lightning on it.</summary>
    protected void KeepFromBlinking(Character target)
    {
        if (!target.BlinkWithDamage)
            return;
        target.BlinkWithDamage = false;
        Finally(() => target.BlinkWithDamage = true);
    }

    /// <summary>Puts something back that the effect changes, or stops listening. Called once.</summary>
    protected void Finally(Action undo) => _undo.Add(undo);

    /// <summary>The blow lands: the figure shows it, its props hold their breath, scraps fly.</summary>
    protected static void Hit(Spot spot, EffectFamily family, float hold = 0.09f)
    {
        FigureMotion.Of(spot.Figure)?.Struck(family);
        spot.Hold(hold);
    }

    private static bool IsFight => MasterManager.Instance is { IsInBattleMode: true };

    private void Restore()
    {
        foreach (var figure in _hidden)
            HiddenFigure.Show(figure, this);
        _hidden.Clear();
        foreach (var spot in _spots)
            spot.Object.Destroy();
        _spots.Clear();
        for (var i = _undo.Count - 1; i >= 0; i--)
            _undo[i]();
        _undo.Clear();
        RoomLight.Raise(this);
    }
}
