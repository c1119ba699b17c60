/*
 * Sinks the room and the monsters' table by Depth, holds them there while the battle lasts and
 * then lifts them. Play only gathers the layers and shows two puffs; LateFrame does the moving,
 * with the depth reached in _depth and each layer's last known position in _layers. Both layers
 * may be moved by other code too, so each step first finds out who wrote the position last.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The table sinks a little, like a lift, with all who are at it; after the battle it comes up again.</summary>
public sealed class SubsurfaceHazardsCustomAnimationEffect : ScriptedEffect
{
    private const float Depth = 5;
    private const float MoveSeconds = 0.8f;
    private const float RestSeconds = 0.1f;
    private const float Edge = 150;
    private const float Ground = -60;
    private const int PropDepth = 90;

    /// <summary>
    /// Set is the position this effect last wrote, or at first the one it found.
    /// </summary>
    private readonly List<(SceneObject Layer, Vector2 Set)> _layers = [];
    private float _depth;
    private bool _isUp;

    public override bool IsLasting => true;

    private static bool IsFighting => MasterManager.Instance is { IsInBattleMode: true };

    protected override IEnumerator<Wait> Play(Character? target, Character? caster)
    {
        if (TableLayers.Room is { } room)
            _layers.Add((room, room.Position));
        if (MonsterManager.Current.Table is { } monsters)
            _layers.Add((monsters.Object, monsters.Object.Position));
        Finally(PutBack);
        for (var side = -1; side <= 1; side += 2)
        {
            var puff = Add(new Prop("fx-puff-1") { Position = new(side * Edge, Ground), Depth = PropDepth });
            puff.Pop().MoveTo(new(side * (Edge + 30), Ground + 16), 0.8f).After(0.4f).Swap("fx-puff-2").After(0.2f).Swap("fx-puff-3").After(0.1f).Shrink();
        }

        yield return Wait.Seconds(MoveSeconds + RestSeconds);
    }

    // Others shake these layers or breathe with them meanwhile, and put them back to zero.
    public override void LateFrame()
    {
        // Once set it stays set, so a later battle doesn't sink the table again. With no battle at
        // the start the depth stays 0 and the effect ends in its first frame.
        _isUp |= !IsFighting;
        // 5 units in 0.8 s is 6.25 a second, or 0.1 for a frame of 0.016 s.
        var way = Clock.Current.GameDelta * Depth / MoveSeconds;
        var depth = _isUp ? Math.Max(0, _depth - way) : Math.Min(Depth, _depth + way);
        for (var i = 0; i < _layers.Count; i++)
        {
            var (layer, set) = _layers[i];
            // An untouched layer moves only by this frame's change: from depth 2 to 2.1 it goes
            // down 0.1. If other code has written the position, that value doesn't hold the
            // sinking yet, so the whole depth comes off.
            var own = layer.Position == set ? set + new Vector2(0, _depth - depth) : layer.Position - new Vector2(0, depth);
            layer.Position = own;
            _layers[i] = (layer, own);
        }

        _depth = depth;
        if (_isUp && depth <= 0)
            End();
    }

    // Cut short, it leaves nothing sunk.
    private void PutBack()
    {
        foreach (var (layer, set) in _layers)
        {
            // A layer that other code has moved since is left to that code.
            if (layer.Position == set)
                layer.Position = default;
        }

        _layers.Clear();
    }
}
