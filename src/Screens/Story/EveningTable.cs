/*
 * Builds a picture of the table from sprites and moves it between near and far. Wake puts
 * everything but the sky into _nest, so that Distance can scale and shift it as one, while Cover
 * sizes the sky apart from it. Each activation seats copies of the party, or of strangers, and
 * each deactivation removes those chairs again. The sky gets its size only from setting Distance
 * or from a resized window, so whoever shows the table sets Distance first. The beast is moved
 * from outside, by PlaceBeast at once or by SendBeast on foot.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The whole evening from outside: table, friends, game master and guests under the stars, as close or as far as one likes.</summary>
public sealed class EveningTable : Component
{
    private const float AfarScale = 0.42f;
    private const float AfarHeight = -71;
    /// <summary>
    /// The sky shrinks only from 1.3 to 1 while the nest goes from 1 to 0.42, which makes it seem
    /// much farther away.
    /// </summary>
    private const float SkyCloser = 1.3f;
    private const float FaceSeconds = 0.14f;
    private const float StepSeconds = 0.6f;
    private const float StepHeight = 10;
    private const float StepDegrees = 2;

    // The knight has a chair of his own now, left of the others.
    private const int KnightSeat = -1;
    private const float SeatDistance = 114;
    private const float SeatHeight = -164;

    private static readonly Vector2 MasterPlace = new(0, 46);
    private static readonly Vector2 BeastComesFrom = new(700, -62);
    /// <summary>
    /// Measured from the beast itself, so BeastMouth follows its walk, size and tilt.
    /// </summary>
    private static readonly Vector2 BeastMouthPlace = new(-40, 52);

    /// <summary>
    /// In the order of the seats: FriendAt takes the entry by seat number, so each seat from 0
    /// needs one here.
    /// </summary>
    private static readonly (string Person, string Class, string Race)[] Strangers =
    [
        ("Player-Jock", "Class-Knight", "Race-Human"), ("Player-Goth", "Class-Cleric", "Race-Elf"), ("Player-Rocker", "Class-Barbarian", "Race-Human"),
        ("Player-Labrat", "Class-Mage", "Race-Elf"), ("Player-Surfer", "Class-Hunter", "Race-Human"),
    ];

    private readonly Sprite _sky = new("place-evening") { Name = "Sky", Depth = -2 };
    private readonly SceneObject _nest = new("Nest");

    /// <summary>Beside the table, its head over it.</summary>
    public static Vector2 BeastAtTable => new(306, -62);

    /// <summary>Where one sees all of it from afar.</summary>
    public static Vector2 BeastInGrass => new(486, -148);

    public Sprite Beast { get; } = new("tarrastuv-kind") { Name = "Beast", Pivot = new(0.5f, 0), Depth = Room.ChairDepth };

    /// <summary>In the scene.</summary>
    public Vector2 BeastMouth => Beast.Object.ToScene(BeastMouthPlace);

    /// <summary>
    /// One depth below the table, so that the table covers his lower part.
    /// </summary>
    public Sprite Master { get; } = new("tabletop_dm_talking_00")
    {
        Name = "Master", Pivot = new(0.5f, 0), Position = MasterPlace, Depth = Room.TableDepth - 1,
    };

    /// <summary>0 as one sits at it, 1 seen from the hills.</summary>
    public float Distance
    {
        get;
        set
        {
            // Set before Cover, which reads Distance. Halfway, at 0.5, the nest has a scale of
            // 0.71 and sits at -35.5.
            field = value;
            _nest.Scale = new(float.Lerp(1, AfarScale, value));
            _nest.Position = new(0, AfarHeight * value);
            Cover();
        }
    }

    public override void Wake()
    {
        Add(_sky);
        Object.Add(_nest);
        _nest.Add(new Sprite("warm-light", new Vector2(1300, 420)) { Name = "Light", Position = new(0, -150), Alpha = 0.7f });
        _nest.Add(new Sprite("table") { Name = "Table", Position = Room.TablePlace, Depth = Room.TableDepth });
        _nest.Add(Master);
        _nest.Add(Beast);
    }

    public override void Activated()
    {
        // Deactivated takes this off again; otherwise each activation would add one more call of
        // Cover.
        Devices.Current.Window.Resized += Cover;
        for (var seat = KnightSeat; seat < Room.Seats; seat++)
            SeatSomebody(seat);
        PlaceBeast(BeastComesFrom);
    }

    public override void Deactivated()
    {
        Devices.Current.Window.Resized -= Cover;
        // Only the chairs go, found by the name SeatSomebody gives them; light, table, master and
        // beast stay for the next activation. The copy is needed because destroying a chair
        // changes the children.
        foreach (var chair in _nest.Children.Where(static child => child.Name == "Chair").ToList())
            chair.Destroy();
    }

    /// <summary>His mouth moves while he has the word.</summary>
    public override void EachFrame()
    {
        var talks = ChatBalloon.Shown is { IsWriting: true } balloon && balloon.ShownOptions.Speaker == Master.Object;
        // The picture changes every 0.14 seconds: at 0.2 the count is 1 and odd, at 0.3 it is 2
        // and even.
        Master.Picture = talks && (int)(Clock.Current.Game / FaceSeconds) % 2 == 1 ? "tabletop_dm_talking_01" : "tabletop_dm_talking_00";
    }

    /// <summary>The beast walks, all eleven boots of it. The closer, the larger.</summary>
    public void SendBeast(Vector2 to, float seconds)
    {
        // Whole steps make the sine end at zero, so the beast arrives upright and on the ground:
        // 2.4 seconds are 4 steps, 5 seconds are 8.
        var (from, steps) = (Beast.Position, MathF.Round(seconds / StepSeconds));
        // An earlier walk would go on setting the position against this one.
        Beast.Object.StopTweens();
        Scene.Current.Tweens.Start(Beast.Object, seconds, share =>
        {
            // The sign changes with each step, so the beast leans left and right in turn, while
            // the absolute value lifts it each time. With 4 steps, a share of 0.125 gives 1 and
            // 0.375 gives -1.
            var step = MathF.Sin(share * steps * MathF.PI);
            PlaceBeast(Vector2.Lerp(from, to, share));
            // Added after PlaceBeast, so that the lift doesn't count as distance and change the
            // size.
            Beast.Position += new Vector2(0, StepHeight * MathF.Abs(step));
            Beast.Object.Rotation = StepDegrees * step;
        });
    }

    public void PlaceBeast(Vector2 place)
    {
        Beast.Position = place;
        // The lower it stands, the larger: 1.1 at the table, and in the grass, 86 lower, 1.1 + 86
        // × 0.0038, about 1.43.
        Beast.Scale = new(1.1f - ((place.Y - BeastAtTable.Y) * 0.0038f));
    }

    private void SeatSomebody(int seat)
    {
        // Seat 2 is in the middle at 0, seat 0 at -228 and the knight's at -342, before his shift.
        var chair = _nest.Add(new SceneObject("Chair") { Position = new((seat - 2) * SeatDistance, SeatHeight) });
        chair.Add(new Sprite(seat == KnightSeat ? "chair-gold" : "chair") { Name = "Back", Depth = Room.ChairDepth });
        // Returns before FriendAt, whose list of strangers has no entry for -1.
        if (seat == KnightSeat)
        {
            chair.Position -= new Vector2(5, 0); // from close by, no post of it stands in the picture
            foreach (var part in (string[])["edge", "fill"])
                chair.Add(new Sprite($"back-brannoc-{part}") { Position = PlayerCharacter.SeatPlace, Depth = PlayerCharacter.SeatDepth });
            return;
        }

        if (FriendAt(seat) is not { } friend)
            return;
        var figure = chair.Add(new SceneObject("Friend") { Position = PlayerCharacter.SeatPlace });
        // Copies the layers and leaves the character where it is. They show how it looked on
        // activation; later changes appear with the next one.
        foreach (var layer in friend.Object.AllBelow<Sprite>().Where(static layer => layer.Depth == PlayerCharacter.SeatDepth))
            figure.Add(new Sprite(layer.Picture) { Position = layer.Position, Scale = layer.Scale, Depth = layer.Depth });
    }

    // Those of this evening, or of the last; whoever has never played sees what it could be like.
    private static PlayerCharacter? FriendAt(int seat)
    {
        var chairs = Party.Current.Chairs;
        // One seated player is enough for the party to count, and then a free chair stays empty
        // instead of getting a stranger.
        if (chairs.Any(static chair => chair.FindBelow<PlayerCharacter>() is not null))
            return chairs.ElementAtOrDefault(seat)?.FindBelow<PlayerCharacter>();
        var (person, type, race) = Strangers[seat];
        var library = GameLibrary.Instance;
        if (library.GetPlayerByName(person) is not { } template
            || library.GetClassByName(type) is not { } role
            || library.GetRaceByName(race) is not { } people)
            return null;
        // The sprites are updated before the return, because SeatSomebody copies them straight
        // away.
        var stranger = Party.MakeMember(template, role, people);
        stranger.UpdateSprites();
        return stranger;
    }

    private void Cover()
    {
        var seen = Devices.Current.Window.CanvasSize;
        // The larger ratio fills both width and height, and never goes below 1. A canvas of 1000
        // by 362 gives 1.25 from afar and 1.625 at the table.
        _sky.Scale = new(Math.Max(1, Math.Max(seen.X / 800, seen.Y / 362)) * float.Lerp(SkyCloser, 1, Distance));
    }
}
