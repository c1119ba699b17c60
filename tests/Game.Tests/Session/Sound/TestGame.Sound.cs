namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    // Read once for all tests.
    private static SoundLibrary SharedSounds => field ??= new(Path.Combine(ContentFolder, "audio"));

    /// <summary>Lets the game play its music and sounds, which it otherwise leaves out, to a card that notes them.</summary>
    public NotingCard AddSound()
    {
        var card = new NotingCard();
        Scene.Provide(new Stage.Speaker(SharedSounds, () => Scene.Clock.Real, card));
        return card;
    }

    /// <summary>Notes what a loudspeaker would be told.</summary>
    public sealed class NotingCard : ISoundCard, ICardVoice
    {
        public List<string> Started { get; } = [];

        public int Stopped { get; private set; }

        public ICardVoice? Play(Clip clip, float volume, float pitch, bool loop, Clip? follower, double from)
        {
            Started.Add(clip.Name);
            return this;
        }

        public void Update()
        {
        }

        public void SetVolume(float volume)
        {
        }

        public void Pause()
        {
        }

        public void Resume()
        {
        }

        public void Stop() => Stopped++;
    }
}
