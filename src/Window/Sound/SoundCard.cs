using FiveChairs.Stage;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Audio;

namespace FiveChairs.Window;

/// <summary>The machine's loudspeaker. Sound effects are made ready in the background; music is composed while it plays.</summary>
public sealed class SoundCard : ISoundCard, IDisposable
{
    private readonly SoundLibrary _sounds;
    private readonly Dictionary<Clip, SoundEffect> _effects = [];
    private readonly List<CardVoice> _voices = [];
    private volatile bool _closed;

    public SoundCard(SoundLibrary sounds)
    {
        _sounds = sounds;
        new Thread(() => sounds.Prepare(() => _closed)) { IsBackground = true, Name = "sound effects", Priority = ThreadPriority.BelowNormal }.Start();
    }

    /// <summary>False once the machine has turned out to have no sound: the game then goes on in silence.</summary>
    public bool HasSound { get; private set; } = true;

    public ICardVoice? Play(Clip clip, float volume, float pitch, bool loop, Clip? follower)
    {
        if (!HasSound)
            return null;
        try
        {
            CardVoice voice = clip.IsMusic ? new MusicVoice(clip.Name, () => _sounds.Open(clip, loop, follower)) : new EffectVoice(Effect(clip), pitch, loop);
            voice.SetVolume(volume);
            voice.Start();
            _voices.Add(voice);
            return voice;
        }
        catch (InstancePlayLimitException)
        {
            return null; // so many sound already that one more isn't missed
        }
        catch (Exception e) when (e is NoAudioHardwareException or DllNotFoundException or TypeInitializationException)
        {
            HasSound = false;
            Log.Warning("No sound device: playing in silence.");
            return null;
        }
    }

    public void Update()
    {
        if (!HasSound)
            return;
        FrameworkDispatcher.Update();
        for (var i = _voices.Count - 1; i >= 0; i--)
        {
            if (_voices[i].Update())
                continue;
            _voices[i].Dispose();
            _voices.RemoveAt(i);
        }
    }

    public void Dispose()
    {
        _closed = true;
        foreach (var voice in _voices)
            voice.Dispose();
        foreach (var effect in _effects.Values)
            effect.Dispose();
        _voices.Clear();
        _effects.Clear();
    }

    private SoundEffect Effect(Clip clip)
    {
        if (_effects.TryGetValue(clip, out var effect))
            return effect;
        var bytes = new byte[clip.Samples.Length * sizeof(short)];
        Buffer.BlockCopy(clip.Samples, 0, bytes, 0, bytes.Length);
        return _effects[clip] = new(bytes, Clip.SampleRate, AudioChannels.Mono);
    }
}
