using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>How the beast of the last page enters: ten boots, one after the other, and then the rest of it.</summary>
internal static class BeastDescent
{
    private const float Scale = 1.2f;

    // A little of its back lies beyond the window.
    private const float BeyondWindow = 7;
    private const float QuietSeconds = 0.4f;
    private const float BootSeconds = 0.18f;
    private const float NextBoot = 0.08f;
    private const float HeadSeconds = 0.22f;
    private const float Hop = 3;
    private const float LeaveSeconds = 0.9f;

    // Within the drawn figure, from its upper left corner to the middle of each sole.
    private static readonly (string Boot, Vector2 Sole)[] Boots =
    [
        ("tarrastuv-leg", new(14, 58)), ("tarrastuv-leg-gold", new(30, 70)), ("tarrastuv-leg-sky", new(46, 83)), ("tarrastuv-leg-leaf", new(59, 99)), ("tarrastuv-leg-ember", new(65, 122)),
        ("tarrastuv-leg-wood", new(233, 56)), ("tarrastuv-leg-violet", new(217, 67)), ("tarrastuv-leg-gold", new(202, 79)), ("tarrastuv-leg-steel", new(188, 95)), ("tarrastuv-leg-blue", new(182, 119)),
    ];

    private static readonly Vector2 Drawn = new(248, 140);

    /// <summary>Puts it where it hangs, without a show.</summary>
    /// <param name="beside">How far from the middle of the table.</param>
    public static void Hang(MonsterCharacter beast, float beside = 0)
    {
        beast.Scale = new(Scale);
        beast.Position = new(beside, Top + BeyondWindow - (Scale * Drawn.Y));
    }

    public static IEnumerator<Wait> Play(MonsterCharacter beast, float beside = 0)
    {
        Hang(beast, beside);
        if (beast.Sprite is not { } figure)
            yield break;
        figure.Position = new(0, Units.Height);
        yield return Wait.Seconds(QuietSeconds);

        // They belong to it: whatever becomes of the scene, they go with the beast.
        var legs = beast.Object.Add(new SceneObject("Boots"));
        for (var i = 0; i < Boots.Length; i++)
        {
            var (boot, sole) = Boots[i];
            var leg = new Sprite(boot) { Pivot = new(0.5f, 0), Depth = figure.Depth - 1 };
            var end = new Vector2(sole.X - (Drawn.X / 2), Drawn.Y - sole.Y);
            leg.Position = end + new Vector2(0, Units.Height / 2);
            legs.Add(leg);
            leg.Object.MoveTo(end, BootSeconds, Ease.BackOut);
            MediaLibrary.PlayAudio($"swoosh-{(i % 3) + 1}");
            yield return Wait.Seconds(NextBoot);
        }

        yield return Wait.Seconds(BootSeconds);
        figure.Object.MoveTo(default, HeadSeconds, Ease.CubicIn);
        yield return Wait.Seconds(HeadSeconds);
        figure.Position = default;
        legs.Destroy();
        MediaLibrary.PlayAudio("explosion");
        TableLayers.Room?.Child("Table")?.PunchPosition(new(0, Hop), 0.3f);
    }

    /// <summary>Up again, the way it came.</summary>
    public static Tween Leave(MonsterCharacter beast) => beast.Object.MoveBy(new(0, Drawn.Y * Scale * 1.5f), LeaveSeconds, Ease.BackIn);

    private static float Top => Devices.Current.Window.CanvasSize.Y / 2;
}
