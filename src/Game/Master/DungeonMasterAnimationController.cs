namespace FiveChairs.Game;

/// <summary>The game master's face: at rest, talking, or in a mood. It lives on his picture.</summary>
public sealed class DungeonMasterAnimationController : Component
{
    private const string _spritePrefix = "tabletop_dm_";
    private const float MouthMovesASecond = 7;

    private readonly SpriteAnimation _animation = new("", MouthMovesASecond);

    public enum DmMood
    {
        Normal = 0,
        Talking = 1,
        Surprised = 2,
        Angry = 3,
        ClosedEyes = 4,
        Puzzled = 5,
    }

    /// <summary>None before the room was first seen.</summary>
    public static DungeonMasterAnimationController? Instance => Scene.Current.Find<DungeonMasterAnimationController>();

    public DmMood Mood { get; private set; }

    public bool IsAtRest => Mood == DmMood.Normal;

    /// <summary>Seconds that <see cref="ShowMood"/> takes.</summary>
    public float MoodDuration { get; set; } = 0.5f;

    /// <summary>In any letter case; nothing for a text that names no mood.</summary>
    public static DmMood? StringToMood(string text) =>
        Enum.TryParse<DmMood>(text, ignoreCase: true, out var mood) && Enum.IsDefined(mood) && char.IsLetter(text[0]) ? mood : null;

    public static string GetSpriteName(string mood, bool animated) => _spritePrefix + mood + (animated ? "_" : "");

    public override void Wake()
    {
        if (Instance.IsAlive())
        {
            Destroy();
            return;
        }

        Scene.Current.Provide(this);
        _animation.Pause();
        Object.Attach(_animation);
        ChangeMoodToDefault();
    }

    public override void Destroyed() => Scene.Current.Withdraw(this);

    public void ChangeMood(DmMood mood)
    {
        Mood = mood;
        _animation.Pause();
        if (mood == DmMood.Talking)
        {
            _animation.NamePrefix = GetSpriteName("talking", animated: true);
            _animation.Restart();
            return;
        }

        Get<Sprite>().Picture = mood == DmMood.Normal ? GetSpriteName("talking", animated: true) + "00" : PictureOf(mood);
    }

    /// <summary>A blink; the mood stays.</summary>
    public void CloseEyes() => Get<Sprite>().Picture = PictureOf(DmMood.ClosedEyes);

    public void ChangeMoodToDefault() => ChangeMood(DmMood.Normal);

    public void ChangeMoodToTalking() => ChangeMood(DmMood.Talking);

    /// <summary>Shows a mood for a moment.</summary>
    public IEnumerator<Wait> ShowMood(DmMood mood)
    {
        ChangeMood(mood);
        yield return Wait.Seconds(MoodDuration);
        ChangeMoodToDefault();
    }

    private static string PictureOf(DmMood mood) => GetSpriteName(mood.ToString().ToLowerInvariant(), animated: false);
}
