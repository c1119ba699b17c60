namespace FiveChairs.Game;

/// <summary>
/// Announces what the place does to the battle: each effect is named in the middle, then its sign goes to a column below the
/// right end of the status bar, the newest on top.
/// </summary>
public sealed class TerrainEffectHud : Component
{
    public const float RowHeight = 26;

    private const float FromTop = 40;
    private const float FromSide = 16;
    private const float StepSeconds = 0.5f;
    private const float ReadSeconds = 1.5f;

    private readonly List<TerrainEffect> _effectQueue = [];
    private readonly SceneObject _effectIconParent = new("Icons");
    private readonly TerrainEffectDescription _description;
    private bool _collidersEnabled = true;

    public TerrainEffectHud()
    {
        Object.Add(_effectIconParent);
        _description = Add(new TerrainEffectDescription(this) { Active = false });
    }

    public bool isDescriptionOpen => _description.Active;

    /// <summary>For the focus of keys and pad.</summary>
    public List<VovSimpleButton> terrainEffectIcons => Icons.ConvertAll(static icon => icon.Button);

    private List<TerrainEffectIcon> Icons => [.. _effectIconParent.Children.Select(static child => child.Find<TerrainEffectIcon>()).OfType<TerrainEffectIcon>()];

    // Also when the table comes back into sight in the middle of an announcement.
    public override void Activated()
    {
        if (_effectQueue.Count > 0)
            Run(AnnounceEffects());
    }

    public void AddEffect(TerrainEffect effect)
    {
        _effectQueue.Add(effect);
        if (!Active)
            Active = true;
        else if (_effectQueue.Count == 1 && IsActiveInScene)
            Run(AnnounceEffects());
    }

    /// <summary>The others keep their places.</summary>
    public void RemoveEffect(TerrainEffect effect)
    {
        foreach (var icon in Icons.Where(icon => icon.effect == effect))
            icon.Destroy();
    }

    public void ClearAndHide()
    {
        StopAll();
        _effectQueue.Clear();
        foreach (var icon in Icons)
            icon.Destroy();
        _description.Active = Active = false;
    }

    public void ShowDescription(string title, string description)
    {
        if (!isDescriptionOpen)
            _description.Show(title, description);
    }

    public void ToggleDescriptionContainer() => _description.Active = !isDescriptionOpen;

    /// <summary>Whether icons that come from now on can be pressed.</summary>
    public void SetIconCollidersActive(bool active) => _collidersEnabled = active;

    private IEnumerator<Wait> AnnounceEffects()
    {
        while (_effectQueue is [var next, ..])
        {
            // One that was hidden in the middle of its announcement begins anew.
            RemoveEffect(next);
            var icon = new TerrainEffectIcon(next, ShowDescription);
            _effectIconParent.Add(icon);
            icon.Button.IsEnabled = _collidersEnabled;
            yield return Wait.EndOfFrame;
            var top = (Devices.Current.Window.CanvasSize.Y / 2) - FromTop;
            icon.Position = new(icon.CenterOffset, top);
            icon.FadeAll(1, StepSeconds);
            yield return Wait.Seconds(ReadSeconds);
            icon.FadeBackground(0, StepSeconds);
            yield return Wait.Seconds(StepSeconds);

            foreach (var other in Icons.Where(other => other != icon))
                other.Object.MoveBy(new(0, -RowHeight), StepSeconds);
            if (icon.IsAlive()) // the effect may have ended by now
                icon.Object.MoveTo(new((Devices.Current.Window.CanvasSize.X / 2) - FromSide, top), StepSeconds);
            yield return Wait.Seconds(StepSeconds);
            _effectQueue.Remove(next);
            yield return Wait.NextFrame;
        }
    }
}
