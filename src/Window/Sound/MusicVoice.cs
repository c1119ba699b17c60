using FiveChairs.Stage;
using Microsoft.Xna.Framework.Audio;

namespace FiveChairs.Window;

/// <summary>A piece of music that plays. A thread composes it a little ahead; each frame hands what is ready to the card.</summary>
internal sealed class MusicVoice : CardVoice
{
    private const int BlockSamples = Clip.SampleRate / 10;
    private const int BlocksAhead = 5; // half a second carries the music over a slow frame

    private readonly DynamicSoundEffectInstance _card;
    private readonly Queue<byte[]> _ready = [];
    private readonly string _name;
    private readonly Func<MusicStream> _open;
    private bool _begun;
    private bool _ended;
    private bool _closed;

    public MusicVoice(string name, Func<MusicStream> open)
        : this(name, open, new(Clip.SampleRate, AudioChannels.Stereo))
    {
    }

    private MusicVoice(string name, Func<MusicStream> open, DynamicSoundEffectInstance card)
        : base(card) => (_name, _open, _card) = (name, open, card);

    // Music that is to fade in is paused at first; the menu's then leaves the processor to the first picture.
    public override void Start()
    {
    }

    public override bool Update()
    {
        if (IsStopped)
            return false;
        if (IsPaused)
            return true;
        if (!_begun)
            new Thread(Compose) { IsBackground = true, Name = "music " + _name, Priority = ThreadPriority.AboveNormal }.Start();
        _begun = true;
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

    private void Compose()
    {
        try
        {
            var stream = _open();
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
            Log.Error($"Music {_name} breaks off", e); // the game goes on
        }
        lock (_ready)
            _ended = true;
    }
}
