/*
 * Lets paper scraps fall and sway across the window in real time. Wake deals each scrap a start, a
 * pace and a phase, and EachFrame works out its place from these and the total time, so no
 * position builds on the one before. With goesOn the scraps wrap around from bottom to top;
 * without it the component destroys itself once all have left.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Scraps of coloured paper that fall over the whole window, once or for as long as the party lasts.</summary>
/// <param name="falling">Scraps in the air.</param>
public sealed class Confetti(int falling, int depth, bool goesOn) : Component
{
    private const float Speed = 46;
    private const float Sway = 9;
    private const float SwaySeconds = 2.4f;
    private const float Margin = 12;

    private static readonly Colour[] Colours =
        Array.ConvertAll(["C9443F", "F2BB3F", "69A6D0", "82A850", "8759A4", "DD7B92", "E6813A", "FFF7E2"], Colour.Hex);

    private readonly List<Scrap> _scraps = [];
    private float _time;

    /// <summary>
    /// Half the window plus the margin, read anew at each use, so a resized window counts at once.
    /// </summary>
    private static Vector2 Room => (Devices.Current.Window.CanvasSize / 2) + new Vector2(Margin);

    public override void Wake()
    {
        var looks = Dice.Looks;
        for (var i = 0; i < falling; i++)
        {
            var picture = Add(new Sprite(Sprite.Plain, new(looks.Range(4, 7), looks.Range(3, 5)))
            {
                Name = "Scrap", Colour = Colours[i % Colours.Length], Depth = depth,
            });
            // Some are there at once; those that fall only once all come from above.
            var height = goesOn ? looks.Range(-Room.Y, Room.Y) : Room.Y + looks.Range(0, Room.Y * 2);
            _scraps.Add(new(picture, new(looks.Range(-Room.X, Room.X), height), looks.Range(0.7f, 1.3f), looks.Range(0, 6)));
        }

        // Places the scraps now, so none is seen at the default position.
        EachFrame();
    }

    public override void EachFrame()
    {
        _time += Clock.Current.RealDelta;
        foreach (var (picture, start, pace, phase) in _scraps)
        {
            var fallen = _time * Speed * pace;
            var height = start.Y - fallen;
            // Wraps by the full height: with Room.Y at 200, a height of -250 becomes 200 - (450 %
            // 400) = 150.
            if (goesOn)
                height = Room.Y - ((Room.Y - height) % (2 * Room.Y));
            var swing = MathF.Sin((_time / SwaySeconds * MathF.Tau * pace) + phase);
            picture.Position = new(start.X + (swing * Sway), height);
            picture.Object.Rotation = (phase * 60) + (swing * 50);
        }

        // The slowest scrap decides: with Room.Y at 200, one from 600 at pace 0.7 falls 32.2 a
        // second and needs about 25 seconds.
        if (!goesOn && _scraps.TrueForAll(static scrap => scrap.Picture.Position.Y < -Room.Y))
            Destroy();
    }

    private sealed record Scrap(Sprite Picture, Vector2 Start, float Pace, float Phase);
}
