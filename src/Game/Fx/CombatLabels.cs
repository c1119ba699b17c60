using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Lets numbers and words rise from the fighters. Each finds a place where it covers no other.</summary>
public sealed class CombatLabels : ICombatLabels
{
    private const float OverBar = 13;
    private const float Gap = 1;
    private const float StepDown = 8;
    private const int Steps = 6;

    private static readonly float[] Sides = [0, -1, 1];

    private readonly List<CombatLabel> _labels = [];

    public void Show(Character character, FloaterInfo floater)
    {
        if (Scene.Current.Find<ScreenHelper>()?.GetScreen("Panel-CombatEffects") is not { } layer)
            return;
        _labels.RemoveAll(static label => !label.IsAlive());
        var top = Scene.Current.Find<HUD>()?.TopOf(character) ?? character.Object.ToScene(character.LocalFXPos);
        var label = new CombatLabel(floater);
        label.Position = FreePlace(layer.FromScene(top) + new Vector2(0, OverBar), label.Size);
        layer.Add(label);
        _labels.Add(label);
    }

    // All rise alike, so those that don't touch now never will.
    private Vector2 FreePlace(Vector2 wanted, Vector2 size)
    {
        var room = (Devices.Current.Window.CanvasSize.X - size.X) / 2;
        for (var step = 0; step < Steps; step++)
        {
            foreach (var side in Sides)
            {
                var place = wanted + new Vector2(side * (size.X + Gap), -step * StepDown);
                place.X = Math.Clamp(place.X, -room, room);
                if (IsFree(Rect.Around(place, size)))
                    return place;
            }
        }

        return wanted;
    }

    private bool IsFree(Rect place)
    {
        foreach (var label in _labels)
        {
            if (Rect.Around(label.Position, label.Size).Overlap(place) is { Width: > 0, Height: > 0 })
                return false;
        }

        return true;
    }
}
