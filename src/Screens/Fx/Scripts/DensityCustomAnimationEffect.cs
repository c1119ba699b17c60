namespace FiveChairs.Screens;

/// <summary>The layers of the scene lift like sheets of tracing paper, one after the other, and settle again. What has to be read stays where it is.</summary>
public sealed class DensityCustomAnimationEffect : ScriptedEffect
{
    private const float LiftSeconds = 1.1f;
    private const float BetweenSeconds = 0.12f;
    private const float Lift = 0.14f;

    protected override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        var room = new RoomLayers();
        Finally(room.Restore);
        var layers = room.Layers.Where(static layer => layer != TableLayers.Portraits).ToList();
        for (var passed = 0f; passed < LiftSeconds + (layers.Count * BetweenSeconds); passed += Clock.Current.GameDelta)
        {
            for (var i = 0; i < layers.Count; i++)
            {
                var share = Math.Clamp((passed - (i * BetweenSeconds)) / LiftSeconds, 0, 1);
                layers[i].Scale = new(1 + (Lift * MathF.Sin(share * MathF.PI) * (1 - (0.5f * share))));
            }

            yield return Wait.NextFrame;
        }

        room.Restore();
        End();
    }
}
