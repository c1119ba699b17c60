using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace FiveChairs.Stage;

/// <summary>Mixes voices in small blocks: place in the room, reverb, gentle low-pass, soft ceiling.</summary>
internal sealed class Mixer(float room)
{
    public const int Block = 64;

    private readonly List<Voice> _voices = [];
    private readonly float[] _voiceSamples = new float[Block];
    private readonly float[] _send = new float[Block];
    private readonly Reverb _reverb = new(room);
    private float _warmLeft, _warmRight;

    public float[] Left { get; } = new float[Block];

    public float[] Right { get; } = new float[Block];

    public bool IsBusy => _voices.Count > 0;

    public void Add(Voice voice) => _voices.Add(voice);

    public void Mix(int n, float gain)
    {
        Array.Clear(Left);
        Array.Clear(Right);
        Array.Clear(_send);
        for (var v = _voices.Count - 1; v >= 0; v--)
        {
            if (!Mix(_voices[v], n))
                _voices.RemoveAt(v);
        }
        _reverb.Add(_send, Left, Right, n);
        for (var i = 0; i < n; i++)
        {
            Left[i] = Soften((_warmLeft += (Left[i] - _warmLeft) * .85f) * gain);
            Right[i] = Soften((_warmRight += (Right[i] - _warmRight) * .85f) * gain);
        }
    }

    private bool Mix(Voice voice, int n)
    {
        if (voice.Wait >= n)
        {
            voice.Wait -= n;
            return true;
        }
        Array.Clear(_voiceSamples);
        var alive = voice.Add(_voiceSamples, voice.Wait, n - voice.Wait);
        voice.Wait = 0;
        Add(Left, voice.Left);
        Add(Right, voice.Right);
        Add(_send, voice.Room);
        return alive;
    }

    // All of the block, many samples at once: what lies behind the last one is silence.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Add(float[] to, float share)
    {
        var from = MemoryMarshal.Cast<float, Vector<float>>(_voiceSamples.AsSpan());
        var sum = MemoryMarshal.Cast<float, Vector<float>>(to.AsSpan());
        for (var i = 0; i < sum.Length; i++)
            sum[i] += from[i] * share;
    }

    /// <summary>Leaves what is soft as it is, and bends the rest so that it stays below the ceiling.</summary>
    public static float Soften(float x, float from = .6f, float ceiling = .98f) =>
        MathF.Abs(x) < from ? x : MathF.Sign(x) * (from + (ceiling - from) * MathF.Tanh((MathF.Abs(x) - from) / (ceiling - from)));
}
