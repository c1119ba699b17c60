using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Lets numbers and words rise from the fighters. Each finds a place where it covers no other.</summary>
public sealed class CombatLabels : ICombatLabels
{
    private const float OverBar = 13;
    private const float Gap = 1;
    private const int Steps = 14;
    private const float StepHeight = 4;

    // Lower down it would hide a face.
    private const float Lowest = 12;

    private static readonly float[] Sides = [0, -0.5f, 0.5f, -1, 1, -2, 2];

    private readonly List<CombatLabel> _labels = [];

    public void Show(Character character, FloaterInfo floater)
    {
        if (TableLayers.Effects is not { } layer)
            return;
        _labels.RemoveAll(static label => !label.IsAlive());
        var top = IBattleView.Current?.TopOf(character) ?? character.Object.ToScene(character.LocalFXPos);
        var label = new CombatLabel(floater);
        label.Position = FreePlace(layer.FromScene(top) + new Vector2(0, OverBar), label.Size);
        layer.Add(label);
        _labels.Add(label);
    }

    // All rise alike, so those that don't touch now never will. Beside is the last resort: it could mean a neighbour.
    private Vector2 FreePlace(Vector2 wanted, Vector2 size)
    {
        var room = (Devices.Current.Window.CanvasSize - size) / 2;
        foreach (var side in Sides)
        {
            for (var step = 0; step <= Steps; step++)
            {
                foreach (var height in (ReadOnlySpan<float>)[step * StepHeight, Math.Max(-Lowest, -step * StepHeight)])
                {
                    var place = Vector2.Clamp(wanted + new Vector2(side * (size.X + Gap), height), -room, room);
                    if (IsFree(Rect.Around(place, size)))
                        return place;
                }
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
