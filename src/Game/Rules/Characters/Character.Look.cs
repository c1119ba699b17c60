using System.Numerics;

namespace FiveChairs.Game;

public abstract partial class Character
{
    // Effects in a row look less alike when every other one is mirrored.
    private bool _invertEffect;

    /// <summary>Seconds that the last effect flies before its damage lands.</summary>
    private float _delayedDamageDelayTime;

    [Authored("sprite")]
    public string BaseSpriteName { get; set; } = "";

    /// <summary>Moves effects and texts away from the top of the figure.</summary>
    [Authored]
    public Vector2 AttackEffectOffset { get; set; }

    /// <summary>Moves the figure within its slot.</summary>
    [Authored]
    public Vector2 SpriteOffset { get; set; }

    [Authored("deathSound"), Refers("audio")]
    public string DieAudioEffect { get; set; } = "";

    [Authored("deathEffect"), Refers("effects")]
    public string DieVisualEffect { get; set; } = "";

    [Authored("blinksWhenHit")]
    public bool BlinkWithDamage { get; set; } = true;

    public virtual string SpriteName =>
        Name.Contains("Troglodyte", StringComparison.Ordinal) && SaveManager.Current?.CampaignSave is { PinkTroglodytes: true }
            ? "pink-troglodyte"
            : BaseSpriteName;

    /// <summary>The body's sprite; none where nothing is drawn.</summary>
    public virtual Sprite? Sprite => Object.FindBelow<Sprite>();

    public string CurrentSprite => Sprite?.Picture ?? "";

    /// <summary>Where effects and texts appear: above the head, in its own coordinates.</summary>
    public Vector2 LocalFXPos => new Vector2(0, Sprite is { } sprite ? sprite.Position.Y + sprite.Bounds.Top : 0) + AttackEffectOffset;

    /// <summary>Simulations do without figures.</summary>
    protected bool HasFigure => Object.Children.Count > 0;

    public virtual void UpdateSprite()
    {
    }

    public virtual void EnableSprites(bool enabled)
    {
        // Those of a fallen figure are hidden, and must be seen when it comes back.
        foreach (var sprite in Object.AllBelow<Sprite>())
            sprite.Alpha = enabled ? 1 : 0;
    }

    /// <summary>Spawns a battle effect on it. With <paramref name="loop"/> the effect stays until its owner removes it.</summary>
    public ShownEffect? CreateEffect(
        string name,
        bool loop = false,
        string audioEffect = "",
        bool ignoreIfExists = false,
        bool dontSetDelay = false,
        Character? caster = null)
    {
        if (name.Length == 0)
            return null;
        _delayedDamageDelayTime = 0;
        if (IEffects.Current is not { } effects)
        {
            MediaLibrary.PlayAudioWithDelay(audioEffect, 0);
            return null;
        }

        if (effects.Show(name, this, new(loop, audioEffect, ignoreIfExists, caster, _invertEffect)) is not { } shown)
            return null;
        _invertEffect = !_invertEffect;
        if (!dontSetDelay)
            _delayedDamageDelayTime = shown.Flight;
        return shown;
    }
}
