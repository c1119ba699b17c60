namespace FiveChairs.Game;

/// <summary>The scenes that play by themselves, by the names that quests call them by.</summary>
public sealed partial class CutsceneManager : Component
{
    private readonly Dictionary<string, Func<IEnumerator<Wait>>> _scenes = new(StringComparer.Ordinal);

    /// <summary>None before the table is set.</summary>
    public static CutsceneManager? Instance => Scene.Current.Find<CutsceneManager>();

    public override void Wake()
    {
        if (Instance.IsAlive())
        {
            Destroy();
            return;
        }

        Scene.Current.Provide(this);
        RegisterStory();
    }

    public override void Destroyed() => Scene.Current.Withdraw(this);

    /// <summary>Makes a scene known. Each call of <paramref name="scene"/> is one performance.</summary>
    public void Register(string name, Func<IEnumerator<Wait>> scene) => _scenes[name] = scene;

    /// <summary>Plays the scene that a quest asks for.</summary>
    public void Play(Quest quest)
    {
        if (_scenes.TryGetValue(quest.What, out var scene))
            GameManager.Instance.StartCutScene(scene());
        else
            Log.Error($"Quest {quest} asks for the scene \"{quest.What}\"; there are: {string.Join(", ", _scenes.Keys.Order(StringComparer.Ordinal))}");
    }
}
