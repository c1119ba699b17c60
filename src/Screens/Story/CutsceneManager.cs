namespace FiveChairs.Screens;

/// <summary>The scenes that play by themselves, by the names that quests call them by.</summary>
public sealed partial class CutsceneManager : Component, ICutScenes
{
    private readonly Dictionary<string, StoryScene> _scenes = new(StringComparer.Ordinal);
    private StoryScene? _playing;
    private TableBefore? _before;
    private bool _isPrelude; // the player still has to decide whether there is a fight

    /// <summary>None before the table is set.</summary>
    public static CutsceneManager? Instance => Scene.Current.Find<CutsceneManager>();

    public bool CanSkip => _playing is not null && Session.IsInCutScene;

    public bool IsFight => _playing is { IsFight: true };

    public override void Wake()
    {
        if (Instance.IsAlive())
        {
            Destroy();
            return;
        }

        Scene.Current.Provide(this);
        Scene.Current.Provide<ICutScenes>(this);
        RegisterStory();
    }

    public override void Destroyed()
    {
        Scene.Current.Withdraw(this);
        Scene.Current.Withdraw<ICutScenes>(this);
    }

    /// <summary>Makes a scene known. Each call of <paramref name="play"/> is one performance.</summary>
    /// <param name="skipped">What is true after the scene, when the player didn't see its end. Without it the scene can't be skipped.</param>
    /// <param name="isFight">The terrain may have its signs at the upper right.</param>
    public void Register(string name, Func<IEnumerator<Wait>> play, Action? skipped = null, bool isFight = false) =>
        _scenes[name] = new(play, skipped, isFight);

    public bool HasFight(string scene) => _scenes.GetValueOrDefault(scene) is { IsFight: true };

    public void Play(Quest quest)
    {
        if (_scenes.TryGetValue(quest.What, out var scene))
            Session.StartCutScene(Perform(scene));
        else
            Log.Error($"Quest {quest} asks for the scene \"{quest.What}\"; there are: {string.Join(", ", _scenes.Keys.Order(StringComparer.Ordinal))}");
    }

    /// <summary>
    /// Leaves the scene for what comes after it. The party is as it was before; nothing of the scene stays on the table. Words before
    /// a fight are skipped alone.
    /// </summary>
    public void Skip()
    {
        if (!CanSkip || _playing is not { Skipped: { } skipped })
            return;
        if (_isPrelude)
        {
            ChatManager.AbortTalk();
            return;
        }

        var before = _before;
        Session.StopCutScene();
        Session.ClearStage();
        ScreenHelper.Instance.Trigger(PanelStates.Background);
        before?.Restore();
        Session.IsMasterEnabled = true;
        SceneSubPanels.Instance?.HasRoomForMaster = true; // he speaks at once
        Blackness.Current.FadeTo(0, 0.25f);
        skipped();
    }

    /// <summary>Escape within a scene means the scene, not the evening.</summary>
    /// <returns>Whether there is one to ask about.</returns>
    public bool AskToSkip()
    {
        if (!CanSkip)
            return false;
        var what = _isPrelude ? "Story_SkipTalk" : IsFight ? "Story_SkipFight" : "Story_Skip";
        PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get($"{what}_Title"),
            Message = Texts.Current.Get($"{what}_Message"),
            OkButtonText = Texts.Current.Get("Story_Skip_Button"),
            CancelButtonText = Texts.Current.Get("Story_Watch_Button"),
            IsCareful = true,
            OverrideDepth = ScreenList.LoadingDepth, // over the blackness
            Agreed = Skip,
        });
        return true;
    }

    public void Abandon()
    {
        (_playing, _before, _isPrelude) = (null, null, false);
        StopAll();
        TidyUpOpening();
    }

    private IEnumerator<Wait> Perform(StoryScene scene)
    {
        _playing = scene.Skipped is null ? null : scene;
        _before = new();
        StatusBar.Instance?.UpdateButtons();
        if (_playing is not null)
            SkipButton.Show();
        yield return Wait.For(scene.Play());
        (_playing, _before) = (null, null);
    }

    private sealed record StoryScene(Func<IEnumerator<Wait>> Play, Action? Skipped, bool IsFight = false);
}
