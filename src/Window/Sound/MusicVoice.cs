using System.Diagnostics.CodeAnalysis;
using FiveChairs.Stage;
using Microsoft.Xna.Framework.Audio;

namespace FiveChairs.Window;

/// <summary>A piece of music that plays. A thread composes it a little ahead; each frame hands what is ready to the card.</summary>
internal sealed class MusicVoice(string name, Func<MusicStream> open) : CardVoice
{
    private const int BlockSamples = Clip.SampleRate / 10;
    private const int BlocksAhead = 5; // half a second carries the music over a slow frame

    private readonly Queue<byte[]> _ready = [];
    private DynamicSoundEffectInstance? _card;
    private bool _ended;
    private bool _closed;

    // Music that is to fade in is paused at first; the menu's then leaves the processor to the first picture, and doesn't wait for the loudspeaker.
    public override void Start()
    {
    }

    public override bool Update()
    {
        if (IsStopped)
            return false;
        if (IsPaused)
            return true;
        if (_card is null && !TryBegin())
            return true; // so many sounds already that it has to wait for one to end
        bool over;
        lock (_ready)
        {
            while (_card.PendingBufferCount < BlocksAhead && _ready.TryDequeue(out var block))
                _card.SubmitBuffer(block);
            Monitor.Pulse(_ready);
            over = _ended && _ready.Count == 0 && _card.PendingBufferCount == 0;
        }
        if (_card.State != SoundState.Playing && _card.PendingBufferCount > 0)
            _card.Play();
        return !over;
    }

    public override void Dispose()
    {
        lock (_ready)
        {
            _closed = true;
            Monitor.Pulse(_ready);
        }
        base.Dispose();
    }

    [MemberNotNullWhen(true, nameof(_card))]
    private bool TryBegin()
    {
        try
        {
            _card = Take(new DynamicSoundEffectInstance(Clip.SampleRate, AudioChannels.Stereo));
        }
        catch (InstancePlayLimitException)
        {
            return false;
        }

        new Thread(Compose) { IsBackground = true, Name = "music " + name, Priority = ThreadPriority.AboveNormal }.Start();
        return true;
    }

    private void Compose()
    {
        try
        {
            var stream = open();
            var sound = new short[BlockSamples * 2];
            while (!stream.Ended)
            {
                stream.Read(sound);
                var block = new byte[sound.Length * sizeof(short)];
                Buffer.BlockCopy(sound, 0, block, 0, block.Length);
                lock (_ready)
                {
                    _ready.Enqueue(block);
                    while (_ready.Count >= BlocksAhead && !_closed)
                        Monitor.Wait(_ready);
                    if (_closed)
                        return;
                }
            }
        }
        catch (Exception e)
        {
            Log.Error($"Music {name} breaks off", e); // the game goes on
        }
        lock (_ready)
            _ended = true;
    }
}
