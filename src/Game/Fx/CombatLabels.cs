using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Lets numbers and words rise from the fighters. Each finds a place where it covers no other.</summary>
public sealed class CombatLabels : ICombatLabels
{
    private const float OverBar = 13;
    private const float Gap = 1;
    private const int Farthest = 8;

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
        for (var far = 0; far <= Farthest; far++)
        {
            // The ring of places that lie so far away: first those beside, then those below and above.
            for (var row = 0; row <= far; row++)
            {
                for (var turn = 0; turn < 4; turn++)
                {
                    var way = new Vector2((turn & 1) == 0 ? far - row : row - far, (turn & 2) == 0 ? -row : row);
                    var place = wanted + (way * (size + new Vector2(Gap)) * new Vector2(1, 0.5f));
                    place.X = Math.Clamp(place.X, -room, room);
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
