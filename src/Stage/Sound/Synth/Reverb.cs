using System.Runtime.CompilerServices;
using System.Runtime.Intrinsics;

namespace FiveChairs.Stage;

/// <summary>A small wooden room: eight delay lines that feed each other and lose their highs.</summary>
internal sealed class Reverb(float seconds)
{
    private const int Lines = 8;
    private const int Moments = 4096; // longer than any line, and a power of two

    private static readonly int[] Sizes = [1309, 1637, 1811, 1931, 2339, 2647, 2999, 3229];
    private static readonly Vector256<float> ToLeft = Vector256.Create(1f, 0, -1, 0, 1, 0, -1, 0);
    private static readonly Vector256<float> ToRight = Vector256.Create(0f, 1, 0, -1, 0, 1, 0, -1);

    private readonly Vector256<float> _keep = Vector256.Create<float>([.. Sizes.Select(size => MathF.Pow(10, -3f * size / Voice.Rate / seconds))]);
    private readonly float[] _past = new float[Moments * Lines]; // all lines of one moment side by side
    private Vector256<float> _low;
    private int _now;

    [MethodImpl(MethodImplOptions.AggressiveOptimization)] // compiled ahead it wouldn't use all that this processor can, and it runs all the time
    public void Add(float[] send, float[] left, float[] right, int n)
    {
        var (past, low, keep, now) = (_past, _low, _keep, _now);
        for (var i = 0; i < n; i++)
        {
            low += (Vector256.Create(Heard(0), Heard(1), Heard(2), Heard(3), Heard(4), Heard(5), Heard(6), Heard(7)) - low) * .45f;
            var wet = low * keep;
            (wet - Vector256.Create((Vector256.Sum(wet) * .25f) - send[i])).CopyTo(past, now * Lines);
            left[i] += Vector256.Sum(wet * ToLeft);
            right[i] += Vector256.Sum(wet * ToRight);
            now = (now + 1) % Moments;
        }

        (_low, _now) = (low, now);

        float Heard(int line) => past[((now + Moments - Sizes[line]) % Moments * Lines) + line];
    }
}
