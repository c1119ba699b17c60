namespace FiveChairs.Stage;

/// <summary>A small wooden room: eight delay lines that feed each other and lose their highs.</summary>
internal sealed class Reverb(float seconds)
{
    private static readonly int[] Sizes = [1309, 1637, 1811, 1931, 2339, 2647, 2999, 3229];

    private readonly float[][] _lines = [.. Sizes.Select(size => new float[size])];
    private readonly float[] _keep = [.. Sizes.Select(size => MathF.Pow(10, -3f * size / Voice.Rate / seconds))];
    private readonly float[] _low = new float[8];
    private readonly float[] _wet = new float[8];
    private readonly int[] _at = new int[8];

    public void Add(float[] send, float[] left, float[] right, int n)
    {
        for (var i = 0; i < n; i++)
        {
            var sum = 0f;
            for (var k = 0; k < 8; k++)
            {
                _low[k] += (_lines[k][_at[k]] - _low[k]) * .45f;
                sum += _wet[k] = _low[k] * _keep[k];
            }
            sum *= .25f;
            for (var k = 0; k < 8; k++)
            {
                _lines[k][_at[k]] = _wet[k] - sum + send[i];
                if (++_at[k] == Sizes[k])
                    _at[k] = 0;
            }
            left[i] += _wet[0] - _wet[2] + _wet[4] - _wet[6];
            right[i] += _wet[1] - _wet[3] + _wet[5] - _wet[7];
        }
    }
}
