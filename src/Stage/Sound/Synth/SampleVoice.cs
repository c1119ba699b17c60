/*
 * Plays a buffer once at the given speed, interpolating between neighbouring samples; only the end
 * of the buffer stops it, as Hold is not looked at.
 */
namespace FiveChairs.Stage;

/// <summary>A rendered sound, for the drums.</summary>
internal sealed class SampleVoice(float[] data, float velocity, float speed) : Voice
{
    private float _at;

    public override bool Add(float[] to, int from, int n)
    {
        var (sound, pace, loud, at) = (data, speed, velocity, _at);
        foreach (ref var x in to.AsSpan(from, n))
        {
            var k = (int)at;
            // Interpolation needs a right neighbour, so the last sample is never a starting point.
            if (k + 1 >= sound.Length)
                return false;
            x += loud * (sound[k] + (at - k) * (sound[k + 1] - sound[k]));
            at += pace;
        }
        _at = at;
        return true;
    }
}
