namespace FiveChairs.Stage;

/// <summary>A rendered sound, for the drums.</summary>
internal sealed class SampleVoice(float[] data, float velocity, float speed) : Voice
{
    private float _at;

    public override bool Add(float[] to, int from, int n)
    {
        for (var i = from; i < from + n; i++, _at += speed)
        {
            var k = (int)_at;
            if (k + 1 >= data.Length)
                return false;
            to[i] += velocity * (data[k] + (_at - k) * (data[k + 1] - data[k]));
        }
        return true;
    }
}
