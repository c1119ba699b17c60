/*
 * Keeps the moving things in front of a place's picture in step with the background. Each change
 * of background runs Dress, which destroys the old "Things" object and builds a new one from the
 * place's template: single things, glowing letters, then variations. Place builds each thing and
 * notes in shared lists which ones depend on chance or on the hour, and later steps read those
 * lists. Whatever takes the light of the hour is noted in _lit. Show lays extra drawings under the
 * same parent, so they go with it at the next change.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Gives the place behind the table its hour, its weather and something that moves; each fight there looks a little different.</summary>
public sealed partial class Scenery : Component
{
    /// <summary>Over the picture of the place.</summary>
    public const int ThingDepth = 2;

    /// <summary>
    /// Rows start at 140 and go down by 19, with the columns 152 to either side of the middle.
    /// </summary>
    private const float LetterSize = 11;
    private const float LetterTop = 140;
    private const float LetterDistance = 19;
    private const float LetterColumn = 152;

    private const float TintSeconds = 1.5f;
    private const float CanvasWidth = 608;
    private const float WindowParts = TiledTextureJumpScrollMover.PartsPerWidth;

    private static readonly Colour LetterColour = Colour.Hex("9BE8E0");
    /// <summary>
    /// Upper left corner of the canvas, with y counted upwards from the middle.
    /// </summary>
    private static readonly Vector2 CanvasCorner = new(-304, 171);

    /// <summary>
    /// Place fills it and InviteGuests rolls for each entry. Dress empties it, because the objects
    /// in it go with their parent.
    /// </summary>
    private readonly List<(SceneObject Thing, float Chance)> _guests = [];
    /// <summary>
    /// Null while the place has no template, and then Show does nothing.
    /// </summary>
    private SceneObject? _things;

    private static SceneryTemplates? Templates => Scene.Current.Find<SceneryTemplates>();

    private RoomBackground Background => Get<RoomBackground>();

    // It listens while it is hidden too: the party may travel behind a screen.
    public override void Wake()
    {
        DrawBackground.BackgroundChanged += Dress;
        BattleEvents.Current.TerrainAdded += BringWeather;
        // The event tells only of later changes, so the first dressing is done by hand. The
        // argument doesn't matter: Dress asks Background for the place.
        Dress("");
    }

    // The room wakes before there is anybody to change screens.
    public override void Start() => ScreenHelper.Current?.StateChanged += LookForFight;

    /// <summary>
    /// Takes back each subscription of Wake and Start, or the events would go on calling a screen
    /// that is gone.
    /// </summary>
    public override void Destroyed()
    {
        DrawBackground.BackgroundChanged -= Dress;
        BattleEvents.Current.TerrainAdded -= BringWeather;
        ScreenHelper.Current?.StateChanged -= LookForFight;
    }

    /// <summary>Brings or takes away what a deed has changed at this place: a drawing as large as that of the place, laid over it.</summary>
    public static void Show(string drawing, bool shown)
    {
        // Looks for the drawing by name first, so showing it twice doesn't lay it twice. Without a
        // scenery screen or a dressed place nothing happens.
        if (ScreenHelper.Current?.GetScreen<Scenery>() is { _things: { } things } scenery)
            (things.Child(drawing) ?? things.Add(scenery.Layer(drawing)).Object).Active = shown;
    }

    private void Dress(string background)
    {
        // The old things and the lists that point to them go together, before anything new is
        // entered.
        _place = Templates?.Place(Background.Place);
        _things?.Destroy();
        _things = null;
        _guests.Clear();
        _lit.Clear();
        _hourly.Clear();
        // Stands before the early return, so that a place without a template gets its sky too.
        ChangeSky(isArrival: true);
        if (_place is null)
            return;
        _things = Background.Picture.Add(new SceneObject("Things"));
        _place.Things.ForEach(thing => Place(thing, _things));
        AddLetters(_place.Letters, _things);
        AddVariations(_place);
        // Has to follow the things and the variations, as both add guests.
        InviteGuests();
        ShowHourly();
    }

    // In two columns, down to the table.
    private static void AddLetters(int lines, SceneObject parent)
    {
        if (lines == 0)
            return;
        List<Label> labels = [];
        for (var i = 0; i < lines; i++)
        {
            var place = new Vector2((i % 2 == 0 ? -1 : 1) * LetterColumn, LetterTop - (i / 2 * LetterDistance));
            labels.Add(parent.Add(new Line { FontSize = LetterSize, Colour = LetterColour, Position = place, Depth = 1 }));
        }

        parent.Add(new MatrixLetters(labels));
    }

    /// <summary>Some things are there at times only.</summary>
    private void InviteGuests()
    {
        foreach (var (guest, chance) in _guests)
            guest.Active = Dice.Looks.Share() < chance;
    }

    /// <summary>
    /// Needs _things, so Dress calls it only after making that. Variations come from atlas pictures
    /// named after the place and from groups in the template, and each one starts inactive.
    /// </summary>
    private void AddVariations(PlaceScenery place)
    {
        var variations = _things!.Add(new LocationVariationContainer()).Object;
        foreach (var picture in Scene.Current.Find<Atlas>()?.Frames(place.Name + "-variation-") ?? [])
            variations.Add(Layer(picture.Name)).Active = false;
        foreach (var group in place.Variations)
        {
            var variation = variations.Add(new SceneObject("Variation") { Active = false });
            // Chance and hours count here too, since Place enters these things in the same lists.
            group.ForEach(thing => Place(thing, variation));
        }
    }

    /// <summary>
    /// The name is what Show finds it by later. Depth 1 keeps it behind the things, which have
    /// depth 2.
    /// </summary>
    private Sprite Layer(string drawing)
    {
        var layer = new Sprite(drawing) { Name = drawing, Depth = 1, Colour = _light };
        _lit.Add(layer);
        return layer;
    }

    /// <summary>
    /// Birds and tumbleweeds are built here directly and pass by Make, so pace, colours and the
    /// light of the hour don't touch them.
    /// </summary>
    private void Place(SceneryThing thing, SceneObject parent)
    {
        var placed = thing.Motion switch
        {
            SceneryMotion.Fly => parent.Add(new BigCityBirdScript { Position = PlaceOf(thing), Scale = new(thing.Size) }).Object,
            SceneryMotion.Roll => parent.Add(new DesertTumbleWeedScript { YPositions = Lanes(thing), RollTime = new(6, 9), RollDelay = new(3, 9) }).Object,
            _ => parent.Add(MakeLit(thing)).Object,
        };
        if (thing.Hours.Count > 0)
            _hourly.Add((placed, thing.Hours));
        if (thing.Chance < 1)
            _guests.Add((placed, thing.Chance));
    }

    /// <summary>
    /// The drawing counts y downwards, hence the minus: (304, 171) becomes (0, 0), the middle.
    /// </summary>
    private static Vector2 PlaceOf(SceneryThing thing) => CanvasCorner + new Vector2(thing.At.X, -thing.At.Y);

    /// <summary>
    /// Three heights, 8 units apart: a y of 271 gives -108, -100 and -92. Only the height of the
    /// thing counts.
    /// </summary>
    private static int[] Lanes(SceneryThing thing) => [(int)PlaceOf(thing).Y - 8, (int)PlaceOf(thing).Y, (int)PlaceOf(thing).Y + 8];

    // What has no light of its own takes that of the hour.
    private Sprite MakeLit(SceneryThing thing)
    {
        // A thing with its own light starts white and stays out of _lit.
        var sprite = Make(thing, thing.HasOwnLight ? Colour.White : _light);
        if (!thing.HasOwnLight)
            _lit.Add(sprite);
        return sprite;
    }

    /// <summary>A thing as it looks and lives, wherever it is put.</summary>
    public static Sprite Make(SceneryThing thing, Colour light)
    {
        var sprite = new Sprite(thing.Picture)
        {
            Depth = ThingDepth, Position = PlaceOf(thing), Scale = new(thing.Size), FlipX = thing.Flip,
            Colour = light,
        };
        // Scale also stretches the tiled area, so the width is divided by it first: 200 at size
        // 0.5 makes 400 tiled units, which are drawn 200 wide.
        if (thing.Width > 0)
            (sprite.Fill, sprite.Size) = (SpriteFill.Tiled, new(thing.Width / thing.Size, sprite.NaturalSize.Y));
        if (thing.AnyOf)
            sprite.Object.Attach(new SpriteRandomizer(thing.Picture));
        if (thing.Pace > 0 || thing.Motion == SceneryMotion.Snap)
            Play(sprite, thing);
        if (thing.Colours.Count > 0)
            sprite.Object.Attach(new UISpriteTintAnimation()).InitWithColors(TintSeconds, [.. thing.Colours.Select(Colour.Hex)]);
        Move(sprite, thing);
        return sprite;
    }

    private static void Play(Sprite sprite, SceneryThing thing)
    {
        // Loops by itself only when Every is unset; otherwise it is paused below and the delay
        // component gets the two times.
        var pictures = sprite.Object.Attach(new SpriteAnimation(thing.Picture + "-", thing.Pace, loop: thing.Every == default));
        if (thing.Rests)
            sprite.Object.Attach(new BackgroundLoopingAnimationWithPause());
        if (thing.Becomes.Length > 0)
            sprite.Object.Attach(new ChangeAnimation(thing.BecomesAfter, thing.Becomes + "-", loop: true));
        if (thing.Every == default)
            return;
        pictures.Pause();
        sprite.Object.Attach(new AdditionalDelaySpriteAnimation(thing.Every.X, loopDelay: thing.Every.Y));
    }

    private static void Move(Sprite sprite, SceneryThing thing)
    {
        // Half the drawn height. Moving the pivot to an end would shift the picture by that much,
        // so the position makes up for it. This comes before the mover is attached, because
        // SceneryMover remembers the position as its home.
        var stands = sprite.NaturalSize.Y * thing.Size / 2;
        switch (thing.Motion)
        {
            case SceneryMotion.Sway:
                sprite.Pivot = new(0.5f, 1);
                sprite.Position += new Vector2(0, stands);
                break;
            case SceneryMotion.Peek:
                sprite.Pivot = new(0.5f, 0);
                sprite.Position -= new Vector2(0, stands);
                break;
        }

        // Flow counts in drawn picture widths: speed -6 on a picture 60 wide at size 1 gives 0.1 a
        // second. Drift divides by Width, so it needs one above zero. Motions without a mover here
        // give null, and nothing is attached.
        Component? mover = thing.Motion switch
        {
            SceneryMotion.Sway or SceneryMotion.Turn or SceneryMotion.Peek => new SceneryMover(thing.Motion),
            SceneryMotion.Bob => new BigCityWaterBob(),
            SceneryMotion.Pass => new BigCityBoatScript(),
            SceneryMotion.Appear => new BackgroundDelayedAnimation { DelayRange = new(4, 20), ReverseWhenDone = true },
            SceneryMotion.Flow => new AnimateUVs(new(-thing.Speed / sprite.NaturalSize.X / thing.Size, 0), randomizeStartPosition: true),
            SceneryMotion.Drift => new OffsetTiledSprite(thing.Speed / thing.Width),
            SceneryMotion.Roam => new TiledTextureJumpScrollMover(new(WindowParts, 0), new(thing.Speed / CanvasWidth * WindowParts, 0)),
            SceneryMotion.Snap => new SummonMinion(),
            SceneryMotion.Flicker => new RandomColorTweener(),
            SceneryMotion.Greet => new SuperEffectiveColorTweener(),
            _ => null,
        };
        if (mover is not null)
            sprite.Object.Attach(mover);
    }
}
