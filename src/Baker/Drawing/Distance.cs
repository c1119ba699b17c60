namespace FiveChairs.Baker.Drawing;

/// <summary>How far each pixel is from the nearest one that is set.</summary>
internal static class Distance
{
    private const float Far = 1e5f;
    private const float End = 1e12f;

    public static float[] To(bool[] set, int width, int height)
    {
        var columns = DownAndUp(set, width, height);
        var result = new float[width * height];
        var lowest = new int[width];
        var from = new double[width + 1];
        for (var y = 0; y < height; y++)
            Across(columns.AsSpan(y * width, width), result.AsSpan(y * width, width), lowest, from);
        return result;
    }

    /// <summary>Distance within the column alone.</summary>
    private static float[] DownAndUp(bool[] set, int width, int height)
    {
        var columns = new float[width * height];
        for (var i = 0; i < columns.Length; i++)
            columns[i] = set[i] ? 0 : i < width ? Far : Math.Min(columns[i - width] + 1, Far);
        for (var i = columns.Length - width - 1; i >= 0; i--)
            columns[i] = Math.Min(columns[i], columns[i + width] + 1);
        return columns;
    }

    /// <summary>
    /// Each pixel of the row spans a parabola: its column distance, squared, plus the squared way along the row.
    /// The lowest parabola over a pixel gives its distance.
    /// </summary>
    private static void Across(ReadOnlySpan<float> column, Span<float> result, int[] lowest, double[] from)
    {
        var last = 0;
        (lowest[0], from[0], from[1]) = (0, -End, End);
        for (var x = 1; x < column.Length; x++)
        {
            double meet;
            while ((meet = (Height(column, x) - Height(column, lowest[last])) / (2.0 * (x - lowest[last]))) <= from[last])
                last--;
            last++;
            (lowest[last], from[last], from[last + 1]) = (x, meet, End);
        }
        last = 0;
        for (var x = 0; x < column.Length; x++)
        {
            while (from[last + 1] < x)
                last++;
            float along = x - lowest[last], down = column[lowest[last]];
            result[x] = MathF.Sqrt((along * along) + (down * down));
        }
    }

    private static double Height(ReadOnlySpan<float> column, int x) => ((double)column[x] * column[x]) + ((double)x * x);
}
