using System.Numerics;

namespace FiveChairs.Game;

/// <summary>What happens to the whole table while somebody talks.</summary>
public sealed partial class GameManager
{
    private const int ShakeSteps = 10;
    private const float ShakeSeconds = 1;
    private const float ClashShare = 0.33f;

    private static readonly Vector2 ShakeWay = new(2, 2);

    /// <summary>The room trembles for a second, and stands where it was, even when whoever asked for it has gone.</summary>
    public IEnumerator<Wait> Shake()
    {
        List<(SceneObject Panel, Vector2 Home)> panels = [.. (ITable.Current?.Layers ?? []).Select(static panel => (panel, panel.Position))];
        yield return Scene.Current.Tweens.Start(panels, ShakeSeconds, Tremble);

        void Tremble(float share)
        {
            var isAway = share < 1 && (int)(share * ShakeSteps) % 2 == 0;
            foreach (var (panel, home) in panels)
                panel.Position = isAway ? home + ShakeWay : home;
        }
    }

    /// <summary>Two rulebooks disagree.</summary>
    public IEnumerator<Wait> ClashOfEditions()
    {
        if (IEffects.Current?.ShowOverTable("terrain-fx/clashofeditions", "") is { Lifetime: > 0 and var seconds })
            yield return Wait.Seconds(seconds * ClashShare);
    }

    /// <summary>Somebody teases the enemy, as part of the battle.</summary>
    public void ShowRandomTaunt()
    {
        if (TableState.Current is not { } master)
            return;
        var before = master.InBattleChat;
        master.InBattleChat = true;
        ITalk.Current?.RandomChat(ChatCategory.Taunt, 1);
        master.InBattleChat = before;
    }
}
