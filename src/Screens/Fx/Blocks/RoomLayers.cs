using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Whole layers of the picture, to be tilted, sunk or breathed with. <see cref="Restore"/> puts them back.</summary>
public sealed class RoomLayers
{
    private readonly List<SceneObject> _layers;

    /// <summary>All that is on show except the status bar, with the figures on the table.</summary>
    public RoomLayers()
    {
        _layers = [.. ScreenHelper.Current is { } screens ? screens.GetEnabledPanelsWithoutStatusBar().Select(screens.GetScreen).OfType<SceneObject>() : []];
        if (MonsterManager.Current.Table is { } monsters)
            _layers.Add(monsters.Object);
    }

    public IReadOnlyList<SceneObject> Layers => _layers;

    public void Turn(float degrees)
    {
        foreach (var layer in _layers)
            layer.Rotation = degrees;
    }

    public void Resize(float size)
    {
        foreach (var layer in _layers)
            layer.Scale = new(size);
    }

    public void Move(Vector2 way)
    {
        foreach (var layer in _layers)
            layer.Position = way;
    }

    public void Restore()
    {
        Turn(0);
        Resize(1);
        Move(default);
    }
}
