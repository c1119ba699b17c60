using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>One of the five chairs. Pressing it, or whoever sits on it, asks the game master about the seat.</summary>
public sealed class ChairHelper(int chair) : Component
{
    private const float RevealSeconds = 0.2f;
    private const float OffSeconds = 0.05f;
    private const int Flashes = 6;
    private const float CardSide = 52;
    private const float CardFoot = 6;

    // The chair with its player's back.
    private static readonly Vector2 Reach = new(70, 104);

    private readonly Dictionary<Sprite, float> _flashing = [];

    public override void Wake()
    {
        // On the picture, so that the picture lights up.
        var picture = Object.FindBelow<Sprite>()?.Object ?? Object;
        picture.Attach(new HitBox(Reach) { Centre = new(0, 30) });
        picture.Attach(new FocusShape(Shape));
        picture.Attach(new SimpleButton()).SetClickDelegate(nameof(Press), this);
    }

    // A flash that is cut short leaves everything to be seen.
    public override void Deactivated() => EndFlash();

    // An empty chair and a gravestone are lower than a player. Whoever sits there has a card, which hides what lies behind it.
    private Rect? Shape() => Party.Current.Players[chair] switch
    {
        null or { IsFeared: true } => new Rect(-35, -22, Reach.X, 57),
        { IsDead: true } => new Rect(-CardSide, CardFoot, 2 * CardSide, 55),
        _ => new Rect(-CardSide, CardFoot, 2 * CardSide, 76),
    };

    public void Press() => MasterManager.Instance?.Chair(chair);

    /// <summary>The chair appears, flashing; the next can follow before that is over.</summary>
    public IEnumerator<Wait> Reveal()
    {
        Run(FlashChair());
        yield return Wait.Seconds(RevealSeconds);
    }

    public IEnumerator<Wait> FlashChair()
    {
        foreach (var sprite in Object.AllBelow<Sprite>(hiddenToo: false))
            _flashing.TryAdd(sprite, sprite.Alpha);
        for (var i = Flashes; i > 0; i--)
        {
            foreach (var sprite in _flashing.Keys)
                sprite.Alpha = 0;
            yield return Wait.Seconds(OffSeconds);
            ShowAll();
            yield return Wait.Seconds(i * OffSeconds);
        }

        EndFlash();
    }

    private void EndFlash()
    {
        ShowAll();
        _flashing.Clear();
    }

    private void ShowAll()
    {
        foreach (var (sprite, alpha) in _flashing)
            sprite.Alpha = alpha;
    }
}
