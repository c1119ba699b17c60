namespace FiveChairs.Screens;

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
    private const float QuickSeconds = 0.15f;

    // On the free middle of the table, between the dice of both sides.
    private const float AnnouncementHeight = -38;
    private const float ReadSeconds = 1.5f;

    private readonly List<TerrainEffect> _effectQueue = [];
    // What an effect looks like mustn't hide its name.
    private readonly SceneObject _effectIconParent = new("Icons", new Panel { Depth = ScreenList.EffectsDepth + 1 });
    private readonly SceneObject _actingParent = new("Acting", new Panel { Depth = ScreenList.EffectsDepth + 1 });
    private readonly TerrainEffectDescription _description;
    private bool _collidersEnabled = true;
    private Routine? _announcing;
    private TerrainEffectIcon? _acting;
    private TerrainEffectIcon? _announced; // as long as its name can be read

    public TerrainEffectHud()
    {
        Object.Add(_effectIconParent);
        Object.Add(_actingParent);
        _description = Add(new TerrainEffectDescription(this) { Active = false });
    }

    public bool IsDescriptionOpen => _description.Active;

    /// <summary>Where the name of what strikes now, or is just being announced, is.</summary>
    public Rect? NameInSight => (_acting ?? _announced) is { IsActiveInScene: true } named && named.IsAlive() ? FigureBounds.OfPictures(named.Object) : null;

    /// <summary>For the focus of keys and pad.</summary>
    public List<SimpleButton> TerrainEffectIcons => Icons.ConvertAll(static icon => icon.Button);

    private List<TerrainEffectIcon> Icons =>
        [.. _effectIconParent.Children.Select(static child => child.Find<TerrainEffectIcon>()).OfType<TerrainEffectIcon>()];

    // Also when the table comes back into sight in the middle of an announcement.
    public override void Activated() => Announce();

    public void AddEffect(TerrainEffect effect)
    {
        _effectQueue.Add(effect);
        Active = true;
        Announce();
    }

    /// <summary>The others keep their places. One that wasn't announced yet never is.</summary>
    public void RemoveEffect(TerrainEffect effect)
    {
        _effectQueue.Remove(effect);
        RemoveIcons(effect);
    }

    /// <summary>Names what strikes now, until it has; one that is being announced is named already.</summary>
    public void ShowActing(TerrainEffect? effect)
    {
        _acting?.Destroy();
        _acting = null;
        if (effect is null || _effectQueue.Contains(effect))
            return;
        Active = true;
        _acting = new(effect, ShowDescription);
        _actingParent.Add(_acting);
        _acting.Position = new(_acting.CenterOffset, AnnouncementHeight);
        _acting.FadeAll(1, QuickSeconds);
    }

    private void RemoveIcons(TerrainEffect effect)
    {
        foreach (var icon in Icons.Where(icon => icon.Effect == effect))
            icon.Destroy();
    }

    public void ClearAndHide()
    {
        StopAll();
        _effectQueue.Clear();
        ShowActing(null);
        foreach (var icon in Icons)
            icon.Destroy();
        _description.Active = Active = false;
    }

    public void ShowDescription(string title, string description)
    {
        ToolTip.HideToolTip(); // it says the same, in the same place
        _description.Show(title, description);
    }

    public void ToggleDescriptionContainer() => _description.Active = !IsDescriptionOpen;

    public void CloseDescription() => _description.Active = false;

    /// <summary>Whether icons that come from now on can be pressed.</summary>
    public void SetIconCollidersActive(bool active) => _collidersEnabled = active;

    /// <summary>What the place does to the fight is being read.</summary>
    [Setup("battle-terrain")]
    private static void ShowFirst() => BattlePhaseSetups.Fight(static () => HUD.Instance?.TerrainEffectHud.Icons[0].ShowDescription());

    private void Announce()
    {
        if (_effectQueue.Count > 0 && IsActiveInScene && _announcing is not { IsDone: false })
            _announcing = Run(AnnounceEffects());
    }

    private IEnumerator<Wait> AnnounceEffects()
    {
        while (_effectQueue is [var next, ..])
        {
            // One that was hidden in the middle of its announcement begins anew.
            RemoveIcons(next);
            var icon = new TerrainEffectIcon(next, ShowDescription);
            _effectIconParent.Add(icon);
            if (!_collidersEnabled)
                icon.Button.IsEnabled = false;
            yield return Wait.EndOfFrame;
            var top = (Devices.Current.Window.CanvasSize.Y / 2) - FromTop;
            icon.Position = new(icon.CenterOffset, AnnouncementHeight);
            icon.FadeAll(1, StepSeconds);
            _announced = icon;
            yield return Wait.Seconds(ReadSeconds);
            if (!icon.IsAlive())
                continue; // the effect has ended, and left the queue
            icon.FadeBackground(0, StepSeconds);
            yield return Wait.Seconds(StepSeconds);
            _announced = null;
            if (!icon.IsAlive())
                continue;

            foreach (var other in Icons.Where(other => other != icon))
                other.Object.MoveBy(new(0, -RowHeight), StepSeconds);
            icon.Object.MoveTo(new((Devices.Current.Window.CanvasSize.X / 2) - FromSide, top), StepSeconds);
            yield return Wait.Seconds(StepSeconds);
            if (icon.IsAlive())
                _effectQueue.Remove(next);
            yield return Wait.NextFrame;
        }
    }
}
