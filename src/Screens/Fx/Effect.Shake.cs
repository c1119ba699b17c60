/*
 * Trembles the table's layers by giving them a new random position each frame, with a reach that
 * shrinks to nothing over the duration. Shake first claims the scene's ShakeState, which
 * ScreenShakeActive reads; StopShaking puts the layers back and gives up the claim. Positions are
 * overwritten, not added to, so a layer's place of rest has to be zero.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The whole table trembles.
public partial class Effect
{
    private List<SceneObject>? _shaken;

    [Authored("shakes")]
    public bool ShakeScreen { get; set; }

    /// <summary>World units along each axis.</summary>
    [Authored]
    public Vector2 ShakeStrength { get; set; } = new(0.015f, 0.02f);

    [Authored]
    public float ShakeDuration { get; set; } = 0.25f;

    [Authored]
    public float ShakeDelay { get; set; }

    [Authored]
    public List<string> ShakeLayers { get; set; } = [.. TableLayers.Shaken];

    /// <summary>Figures wait with finding back to their places.</summary>
    public static bool ScreenShakeActive => Scene.Current.Find<ShakeState>() is { Current: not null };

    private IEnumerator<Wait> Shake()
    {
        // The claim comes before the delay, so ScreenShakeActive is already true during the wait.
        var state = Scene.Current.Find<ShakeState>() ?? Scene.Current.Provide(new ShakeState());
        state.Current = this;
        _shaken = [.. ShakeLayers.Select(static name => Scene.Current.Root.Child(name)).OfType<SceneObject>()];
        if (MonsterManager.Current.Table is { } monsters)
            _shaken.Add(monsters.Object);
        if (ShakeDelay > 0)
            yield return Wait.Seconds(ShakeDelay);
        for (var passed = 0f; passed < ShakeDuration; passed += Clock.Current.GameDelta)
        {
            // After 0.125 of 0.25 seconds the reach is half. A duration of zero skips the loop, so
            // nothing is divided by it.
            var reach = ShakeStrength * Units.World * (1 - (passed / ShakeDuration));
            var way = reach * new Vector2(Dice.Looks.Range(-1, 1), Dice.Looks.Range(-1, 1));
            foreach (var layer in _shaken)
                layer.Position = way;
            yield return Wait.NextFrame;
        }

        StopShaking();
    }

    // One that is cut short leaves everything in its place too.
    private void StopShaking()
    {
        if (_shaken is null)
            return;
        foreach (var layer in _shaken)
            layer.Position = default;
        _shaken = null;
        // A later shake may have taken the claim over, and then keeps it.
        if (Scene.Current.Find<ShakeState>() is { } state && state.Current == this)
            state.Current = null;
    }

    private sealed class ShakeState
    {
        public Effect? Current { get; set; }
    }
}
