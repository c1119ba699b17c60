using System.Numerics;

namespace FiveChairs.Game;

public partial class MonsterCharacter
{
    public const float FoldSeconds = 0.2f;
    private const float FallenSeconds = 0.75f;
    private const float LowerBesideGiants = 20;

    private Sprite? _sprite;
    private SpriteAnimation? _animation;
    private Routine? _flickering;

    [Authored("bestiaryOffset")]
    public Vector2 MonsterManualOffset { get; set; }

    [Authored("bestiaryIndexOffset")]
    public Vector2 MonsterManualIndexOffset { get; set; }

    [Authored("battleScreenOffset")]
    public Vector2 BattleScreenOffset { get; set; }

    /// <summary>Frames per second.</summary>
    [Authored]
    public int IdleFramerate { get; set; } = 2;

    /// <summary>An attack has five frames: 0.4 seconds.</summary>
    [Authored]
    public int AttackFramerate { get; set; } = 12;

    /// <summary>The frame of the attack, counted from 1, on which the hit lands.</summary>
    [Authored]
    public int DamageFrame { get; set; } = 3;

    [Authored]
    public bool OnlyOneAttackFrame { get; set; }

    public override Sprite? Sprite => _sprite;

    protected SpriteAnimation? Animation => _animation;

    /// <summary>It has its own place and size, whatever slot it takes.</summary>
    public bool FillsScene => IsDragon || Name.Contains("Tarrastuv", StringComparison.Ordinal);

    /// <summary>Puts the figure on a slot, by default on its own.</summary>
    public void SnapToSlot(MonsterManager.Place? slot = null)
    {
        var formation = MonsterManager.Current;
        slot ??= formation.GetSlotForMonster(this);
        if (slot is null)
            return;
        SeatIndex = slot.Index;
        if (FillsScene)
            return;
        if (IsKingCookie)
            Position = new Vector2(0, slot.Position.Y) + SpriteOffset;
        else if (formation.PlacesLeftToRight.Any(static place => place.Monster is { IsDragon: true } or { IsKingCookie: true }))
            Position = slot.SeenAt + SpriteOffset - new Vector2(0, LowerBesideGiants);
        else
            Position = slot.SeenAt + SpriteOffset;
    }

    /// <summary>Points it out to the player.</summary>
    public void Flicker(bool state)
    {
        if (state == _flickering is not null || (state && !IsActiveInScene))
            return;
        _flickering?.Stop();
        _flickering = state ? Run(Flickers()) : null;
        if (!state)
            _sprite?.Brightness = 0;
    }

    /// <summary>Its card is being laid flat.</summary>
    public bool IsFolding { get; private set; }

    /// <summary>A dead monster falls, lies there for a moment, and is taken off the table.</summary>
    public IEnumerator<Wait> Blink()
    {
        if (!HasFigure)
            yield break;
        yield return Wait.Seconds(FallenSeconds);
        IsFolding = true;
        yield return Wait.Seconds(FoldSeconds);
        EnableSprites(false);
        IsFolding = false;
    }

    public override void UpdateSprite() => Show("-idle", "-idle-1");

    /// <summary>Back to breathing.</summary>
    public virtual void RestoreIdle()
    {
        _animation?.NamePrefix = SpriteName + "-idle";
        _animation?.FramesPerSecond = IdleFramerate;
        _animation?.Loop = true;
        _animation?.Restart();
    }

    /// <summary>It gathers strength before it acts.</summary>
    public virtual IEnumerator<Wait> SpeedUpIdle()
    {
        _animation?.FramesPerSecond = IdleFramerate * 4;
        yield return Wait.Seconds(DelayManager.Instance.MonsterAttackDelay);
        _animation?.FramesPerSecond = IdleFramerate;
    }

    /// <summary>Shows an attack and starts it on the frame on which it hits.</summary>
    public IEnumerator<Wait> PlayAttackAnimation(IEnumerator<Wait>? attack, bool wait, string audioEffect)
    {
        _animation?.NamePrefix = SpriteName + "-attack";
        var framerate = Math.Max(1, AttackFramerate) * DelayManager.Instance.Haste;
        _animation?.FramesPerSecond = framerate;
        _animation?.Loop = false;
        _animation?.Restart();
        var secondsToContact = (DamageFrame - 1) / framerate;
        Events.RaiseBlowBegun(this, Target, secondsToContact);
        yield return Wait.Seconds(secondsToContact);
        if (audioEffect.Length > 0)
            MediaLibrary.PlayAudio(audioEffect);
        else
            MediaLibrary.PlayCharacterAttackSound();

        var running = attack is null ? null : Run(attack);
        if (running is not null && wait)
            yield return running;
        if (!OnlyOneAttackFrame && _animation is { Frames: > 0 } animation)
            yield return Wait.Until(() => !animation.IsPlaying || animation.Loop || !animation.IsActiveInScene);
        RestoreIdle();
        if (running is not null)
            yield return running;
    }

    /// <summary>Shows another pose: the ending of its pictures' names, and of the first one's.</summary>
    protected void Show(string prefixEnding, string stillEnding)
    {
        _animation?.NamePrefix = SpriteName + prefixEnding;
        _sprite?.Picture = SpriteName + stillEnding;
    }

    // Where nothing is drawn, nothing is made.
    private void MakeFigure()
    {
        if (_sprite is not null || Scene.Current.Find<Atlas>() is null)
            return;
        _sprite = new Sprite($"{SpriteName}-idle-1") { Name = "sprite", Pivot = new(0.5f, 0) };
        _animation = _sprite.Object.Attach(new SpriteAnimation($"{SpriteName}-idle", IdleFramerate));
        Object.Add(_sprite);
    }

    private IEnumerator<Wait> Flickers()
    {
        while (true)
        {
            _sprite?.Brightness = 0.5f;
            yield return Wait.Seconds(0.3f);
            _sprite?.Brightness = 0;
            yield return Wait.Seconds(0.3f);
        }
    }
}
