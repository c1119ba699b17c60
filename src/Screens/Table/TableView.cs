using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Hands what rules wish of the room to the part that shows it.</summary>
public sealed class TableView : ITable
{
    private TrapSign? _trap;

    public bool IsChanging => DrawBackground.ChangingBackground;

    public bool IsMasterInStory
    {
        get => SceneSubPanels.Instance is null or { IsMasterInStory: true };
        set => SceneSubPanels.Instance?.IsMasterInStory = value;
    }

    public bool HasRoomForMaster { set => SceneSubPanels.Instance?.HasRoomForMaster = value; }

    public IReadOnlyList<SceneObject> Chairs => field is { Count: > 0 } ? field : field = FindChairs();

    public IEnumerable<SceneObject> Layers => TableLayers.All;

    public void Shake(Vector2 strength, float seconds)
    {
        foreach (var layer in TableLayers.Shaken)
            TableLayers.Find(layer)?.Shake(strength, seconds);
    }

    public IEnumerator<Wait> Reveal(int chair) => Chairs[chair].Get<ChairHelper>().Reveal();

    public void RefreshPlace() => DrawBackground.Instance?.ForceBackgroundRefresh();

    public void ShowWorld(string background)
    {
        if (Scene.Current.Find<Atlas>()?.Find(Place.PictureOf(background)) is not null)
            DrawBackground.Instance?.DoBackgroundSwapString(background);
    }

    public void ShowInPlace(string effect, bool shown) => DrawBackground.Instance?.ShowEffect(effect, shown);

    public void ShowPlaceName(string text) => SceneSubPanels.Instance?.ShowPlaceName(text);

    public void ShowTrophy(int round) => SceneSubPanels.Instance?.ShowNewGameTrophy(round);

    public void ShowTrap(Condition.ConditionType? type)
    {
        if (type is { } trap)
            _trap = TrapSign.Show(trap);
        else
            _trap?.Leave();
    }

    public IMonsterTable LayMonsterTable() => Scene.Current.Root.Add(new MonsterTable { Name = "Monsters" });

    public void ClearEffects() => TableLayers.Effects?.DestroyAllChildren();

    public void FadeToBlack(float alpha, float seconds) => Blackness.Current.FadeTo(alpha, seconds);

    public void RemoveHints() => ButtonHints.Current.Remove();

    private static List<SceneObject> FindChairs()
    {
        List<SceneObject> chairs = [.. (TableLayers.Room?.Children ?? [])
            .Where(static thing => thing.Name.Contains("chair", StringComparison.OrdinalIgnoreCase))];
        for (var i = 0; i < chairs.Count; i++)
            chairs[i].Attach(new ChairHelper(i));
        return chairs;
    }
}
