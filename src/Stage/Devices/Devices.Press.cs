using System.Numerics;

namespace FiveChairs.Stage;

public sealed partial class Devices
{
    private static readonly Vector2[] PlacesToPress =
        [new(0.5f, 0.5f), new(0.25f, 0.5f), new(0.75f, 0.5f), new(0.5f, 0.25f), new(0.5f, 0.75f), new(0.1f, 0.1f), new(0.9f, 0.9f)];

    /// <summary>
    /// Does what a player's hand does to press the button of this name: goes there, presses, lets go. The next frame
    /// carries it out. Throws when a player couldn't press it, and says why.
    /// </summary>
    public void Press(string name) => PressAt(Reach(name));

    public void PressAt(Vector2 point)
    {
        MovePointer(point);
        PushPointer(PointerButton.Left, true);
        PushPointer(PointerButton.Left, false);
    }

    /// <summary>A point where the pointer reaches the named button; throws when there is none, and says why.</summary>
    public Vector2 Reach(string name)
    {
        var boxes = Scene.Current.Root.AllBelow<HitBox>().Where(box => box.Object.Name == name).ToList();
        if (boxes.Count == 0)
            throw new InvalidOperationException($"There is no button \"{name}\". To be pressed are: {string.Join(", ", Reachable())}");
        var obstacle = "";
        foreach (var box in boxes.OrderByDescending(box => box.IsTouchable))
        {
            if (Reach(box) is { } point)
                return point;
            if (obstacle.Length == 0)
                obstacle = Obstacle(box);
        }
        throw new InvalidOperationException($"\"{name}\" can't be pressed: {obstacle}");
    }

    /// <summary>A point where the pointer reaches this box; none while it is hidden, covered or switched off.</summary>
    public static Vector2? Reach(HitBox box)
    {
        if (!box.IsTouchable)
            return null;
        var bounds = box.Bounds;
        foreach (var place in PlacesToPress)
        {
            var point = box.Object.ToScene(new Vector2(bounds.Left, bounds.Bottom) + (bounds.Size * place));
            if (Pointer.BoxAt(point) == box)
                return point;
        }
        return null;
    }

    private static IEnumerable<string> Reachable() =>
        Scene.Current.Root.AllBelow<HitBox>(hiddenToo: false).Where(box => box.IsTouchable).Select(box => box.Object.Name).Distinct();

    private static string Obstacle(HitBox box)
    {
        for (var up = box.Object; up is not null; up = up.Parent)
        {
            if (!up.Active)
                return up == box.Object ? "it is hidden" : $"\"{up.Name}\" around it is hidden";
        }
        if (!box.IsEnabled)
            return "it is disabled";
        if (box.Bounds.Size is not { X: > 0, Y: > 0 })
            return "it has no size";
        if (box.Panel is { AlphaInScene: <= 0 } || !box.IsTouchable)
            return "it is transparent";
        var centre = box.Object.ToScene(box.Bounds.Centre);
        if (box.Panel?.ClipInScene is { } clip && !clip.Contains(centre))
            return $"it lies outside of what \"{box.Panel.Name}\" shows; scroll there first";
        return Pointer.BoxAt(centre) is { } cover
            ? $"\"{cover.Object.Name}\" of {PanelOf(cover)} covers it; it is in {PanelOf(box)}"
            : "nothing is found where it stands";

        static string PanelOf(HitBox box) => $"\"{box.Panel?.Name}\" (depth {box.Panel?.Depth})";
    }
}
