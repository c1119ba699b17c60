using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using FiveChairs.Stage;
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Audio;

namespace FiveChairs.Window;

/// <summary>The machine's loudspeaker. Sound effects are made ready in the background; music is composed while it plays.</summary>
public sealed class SoundCard(SoundLibrary sounds) : ISoundCard, IDisposable
{
    private readonly List<SoundEffect> _effects = [];
    private readonly ConcurrentQueue<Take> _ready = [];
    private readonly List<CardVoice> _voices = [];
    private readonly Lazy<bool> _isHeard = new(Loudspeaker.Open);
    private volatile bool _closed;

    /// <summary>Opens the loudspeaker and makes effects ready, all in the background, so that none has to be rendered in the middle of a fight.</summary>
    public void Prepare(IEnumerable<string> names)
    {
        new Thread(Render) { IsBackground = true, Name = "sound effects", Priority = ThreadPriority.BelowNormal }.Start();

        void Render()
        {
            var isHeard = _isHeard.Value;
            foreach (var name in names.TakeWhile(_ => !_closed))
            {
                if (sounds.Find(name)?.FirstTake is not { } take)
                    continue;
                if (isHeard)
                    _ready.Enqueue(take);
                else
                    take.Forget(); // in silence only its length counts
            }
        }
    }

    public ICardVoice? Play(Clip clip, float volume, float pitch, bool loop, Clip? follower, double from)
    {
        if ((_isHeard.IsValueCreated || !clip.IsMusic) && !_isHeard.Value)
            return null; // music may be chosen before the loudspeaker is open
        try
        {
            CardVoice voice = clip.IsMusic
                ? new MusicVoice(clip.Name, () => sounds.Open(clip, loop, follower, from))
                : new EffectVoice(Effect(clip.NextTake()), pitch, loop);
            voice.SetVolume(volume);
            voice.Start();
            _voices.Add(voice);
            return voice;
        }
        catch (InstancePlayLimitException)
        {
            return null; // so many sound already that one more isn't missed
        }
    }

    public void Update()
    {
        if (_isHeard is not { IsValueCreated: true, Value: true })
            return;
        FrameworkDispatcher.Update();
        if (_ready.TryDequeue(out var take))
            Effect(take);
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
        foreach (var effect in _effects)
            effect.Dispose();
        _voices.Clear();
        _effects.Clear();
    }

    private SoundEffect Effect(Take take)
    {
        if (take.OnCard is SoundEffect known)
            return known;
        var effect = new SoundEffect(MemoryMarshal.AsBytes(take.Samples.AsSpan()).ToArray(), Clip.SampleRate, AudioChannels.Mono);
        take.OnCard = effect;
        take.Forget();
        _effects.Add(effect);
        return effect;
    }
}
