using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>
/// The place around a figure where an effect sets up its props, before and behind it. It follows the figure and has its
/// size. Places are seen from the figure's foot.
/// </summary>
public sealed class Spot : Component
{
    private const float UsualHeight = 60;
    private const float MiddleOfMember = 12;
    private const float HeightOfMember = 56;
    private const float SignRoom = 17;

    private static readonly string[] PuffPictures = ["fx-puff-1", "fx-puff-2", "fx-puff-3"];

    private readonly Character _figure;
    private readonly SceneObject _props = new("Props");
    private readonly float _pace = DelayManager.Instance.Haste;
    private float _held;

    private Spot(Character figure) => _figure = figure;

    /// <summary>Where a prop stands, the furthest back first.</summary>
    public enum Layer
    {
        /// <summary>Lies on the table: holes, rings, shadows.</summary>
        Mat = -2,

        /// <summary>Big pieces, so that the figure is always seen.</summary>
        Behind = -1,

        /// <summary>Small pieces.</summary>
        Before = 0,
    }

    public Character Figure => _figure;

    /// <summary>Its props are hidden while the figure is away.</summary>
    public bool HidesWithFigure { get; set; }

    /// <summary>Seconds of this frame; none while it holds its breath.</summary>
    public float Delta => _held > 0 ? 0 : Clock.Current.GameDelta * _pace;

    public bool IsMember => _figure is PlayerCharacter;

    public float Height => _figure switch
    {
        PlayerCharacter => HeightOfMember,
        { Sprite.Size.Y: > 0 and var height } => height,
        _ => UsualHeight,
    };

    /// <summary>How much larger than a usual figure.</summary>
    public float Size => Math.Clamp(Height / UsualHeight, 0.8f, 2.2f);

    public Vector2 Foot => IsMember ? new(0, MiddleOfMember - (HeightOfMember / 2)) : default;

    public Vector2 Middle => Foot + new Vector2(0, (Height / 2) + Lift);

    public Vector2 Head => Foot + new Vector2(0, Height + Lift);

    public Vector2 HeadInSight => Seen(InSight(Object.ToScene(Head)));

    private float Lift => _figure.Find<MonsterStand>()?.Lift ?? 0;

    private int FigureDepth => _figure.Sprite?.Depth ?? 0;

    public static Spot On(Character figure) => (figure.Object.Parent ?? Effect.Layer).Add(new Spot(figure));

    public override void Wake()
    {
        Object.Add(_props);
        Follow();
    }

    public override void EachFrame() => _held = Math.Max(0, _held - (Clock.Current.GameDelta * _pace));

    public override void LateFrame() => Follow();

    /// <summary>Everything here stands still: the moment in which a blow is felt.</summary>
    public void Hold(float seconds) => _held = seconds;

    public Prop Put(string picture, Vector2 place, Layer layer = Layer.Before, float size = 1, float turn = 0) =>
        Put(new Prop(picture) { Spot = this }, place, layer, size, turn);

    /// <summary>A copy of somebody's picture.</summary>
    public Prop PutCopy(Character of, Vector2 place, Layer layer = Layer.Before) => Put(Prop.Of(of, this), place, layer);

    /// <summary>Smoke: a card with a spiral cut, which drifts off.</summary>
    public Prop Puff(Vector2 place, Vector2 drift, float size = 0.7f, float seconds = 0.5f, Layer layer = Layer.Before)
    {
        var puff = Put(PuffPictures[0], place, layer, size).Pop(0.1f).MoveTo(place + drift, seconds).After(seconds * 0.45f).Swap(PuffPictures[1]);
        return puff.After(seconds * 0.25f).Swap(PuffPictures[2]).After(seconds * 0.1f).Shrink(seconds * 0.2f);
    }

    /// <summary>A handful of confetti flies off.</summary>
    public Scraps Burst(Vector2 place, string colour = "gold", int count = 10, float speed = 130) =>
        AddProp(new Scraps(colour, count, speed, Foot.Y - place.Y) { Spot = this, Position = place, Depth = FigureDepth });

    /// <summary>Links of paper; <see cref="Garland.Hang"/> says from where to where.</summary>
    public Garland PutGarland(IReadOnlyList<string> pictures, int most, float step, Layer layer = Layer.Before) =>
        AddProp(new Garland(pictures, most, step, FigureDepth + (int)layer));

    /// <summary>This place in the scene, or the next below it where a sign over a head isn't cut off.</summary>
    public static Vector2 InSight(Vector2 place) => place with { Y = Math.Min(place.Y, (Devices.Current.Window.CanvasSize.Y / 2) - SignRoom) };

    /// <summary>Where somebody else is, as seen from here.</summary>
    public Vector2 Seen(Vector2 scenePoint) => Object.FromScene(scenePoint);

    private Prop Put(Prop prop, Vector2 place, Layer layer, float size = 1, float turn = 0)
    {
        (prop.Position, prop.Scale, prop.Object.Rotation, prop.Depth) = (place, new(size), turn, FigureDepth + (int)layer);
        return AddProp(prop);
    }

    private T AddProp<T>(T prop)
        where T : Component
    {
        _props.Add(prop);
        return prop;
    }

    private void Follow()
    {
        if (_figure.IsDestroyed)
        {
            Destroy();
            return;
        }

        (Position, Scale) = (_figure.Position, _figure.Scale);
        _props.Active = !HidesWithFigure || (!_figure.IsFeared && !_figure.IsDead);
    }
}
