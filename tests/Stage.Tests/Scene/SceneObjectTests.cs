/*
 * Checks the life of a component, from being added to being destroyed, and the place of an object
 * that changes its parent. Probe writes the name of each hook into _calls, so a test can compare
 * the whole order, including what must not be called.
 */
using System.Numerics;

namespace FiveChairs.Stage.Tests;

public sealed class SceneObjectTests
{
    private readonly Scene _scene = new(new Dice(1));
    private readonly List<string> _calls = [];

    [Fact]
    public void Hooks_come_in_order_and_wake_runs_inside_the_adding_call()
    {
        var probe = new Probe(_calls) { Active = false };
        _scene.Root.Add(probe);
        Assert.Empty(_calls);

        probe.Active = true;
        Assert.Equal(["wake", "activated"], _calls);
        _scene.Frame(0.1f);
        probe.Active = false;
        _scene.Frame(0.1f);
        // Showing it again brings "activated" but no second "wake" or "start".
        probe.Active = true;
        // Destroy only marks it: the probe is alive until the next frame, in which it still gets
        // "frame" and "late" before the end.
        probe.Destroy();
        Assert.True(probe.IsAlive());
        _scene.Frame(0.1f);
        Assert.False(probe.IsAlive());
        _scene.Frame(0.1f);
        Assert.Equal(["wake", "activated", "start", "frame", "late", "deactivated", "activated", "frame", "late", "deactivated", "destroyed"], _calls);
    }

    [Fact]
    public void Hidden_and_shown_within_a_frame_it_still_gets_one_frame_call()
    {
        var probe = _scene.Root.Add(new Probe(_calls));
        _scene.Frame(0.1f);
        // Each round takes the probe out and in again; if it were entered anew each time, it would
        // get several calls a frame.
        for (var i = 0; i < 3; i++)
        {
            probe.Active = false;
            probe.Active = true;
        }

        _calls.Clear();
        _scene.Frame(0.1f);
        _scene.Frame(0.1f);
        Assert.Equal(["frame", "late", "frame", "late"], _calls);
    }

    [Fact]
    public void A_new_parent_keeps_the_local_or_the_seen_place()
    {
        var first = _scene.Root.Add(new SceneObject("first") { Position = new(10, 0), Scale = new(2, 2) });
        var second = _scene.Root.Add(new SceneObject("second") { Position = new(-5, 3), Rotation = 90, Scale = new(0.5f, 0.5f) });
        var child = first.Add(new SceneObject("child") { Position = new(4, 1) });

        child.SetParent(second, keepPlace: true);
        // Under the first parent the child is at (10, 0) + 2 * (4, 1) = (18, 2) with doubled size.
        // Both must hold under a parent that is turned and halved, apart from rounding.
        Assert.True(Vector2.Distance(new(18, 2), child.ScenePosition) < 1e-4f);
        Assert.True(Vector2.Distance(new(2, 2), Vector2.TransformNormal(Vector2.One, child.World)) < 1e-4f);

        // Keeping the seen place changed the local one, so it is set anew before the plain change
        // of parent, which keeps the local place.
        child.Position = new(4, 1);
        child.SetParent(first);
        Assert.Equal(new(18, 2), child.ScenePosition);
    }

    private sealed class Probe(List<string> calls) : Component
    {
        public override void Wake() => calls.Add("wake");

        public override void Activated() => calls.Add("activated");

        public override void Start() => calls.Add("start");

        public override void EachFrame() => calls.Add("frame");

        public override void LateFrame() => calls.Add("late");

        public override void Deactivated() => calls.Add("deactivated");

        public override void Destroyed() => calls.Add("destroyed");
    }
}
