/*
 * Packs a DateTime into at most two varints, a signed count and the index of its unit in Units,
 * and unpacks it again. Write leaves out zeros and Read starts from zeros, so the first moment of
 * 1970 takes no bytes at all. Only ticks are kept: the time comes back with an unspecified Kind,
 * and no time zone is converted.
 */
namespace FiveChairs.Game;

/// <summary>A point in time as saves hold it: ticks since 1970 in the coarsest unit that loses nothing.</summary>
internal static class SaveTime
{
    private const ulong ExtremeScale = 15;

    /// <summary>Ticks of a day, an hour, a minute, a second, a millisecond and a tick.</summary>
    private static readonly long[] Units =
    [
        TimeSpan.TicksPerDay, TimeSpan.TicksPerHour, TimeSpan.TicksPerMinute, TimeSpan.TicksPerSecond, TimeSpan.TicksPerMillisecond, 1,
    ];

    public static void Write(FieldWriter writer, DateTime time)
    {
        // Both ends of the calendar get a scale beyond Units, with just -1 or 1 as the count.
        var (value, scale) = time.Ticks switch
        {
            0 => (-1, ExtremeScale),
            var ticks when ticks == DateTime.MaxValue.Ticks => (1, ExtremeScale),
            var ticks => Scaled(ticks - DateTime.UnixEpoch.Ticks),
        };
        if (value != 0)
        {
            writer.Tag(1, WireType.Varint);
            // Zigzag keeps small negative counts short: -1 becomes 1, 1 becomes 2, -36 becomes 71.
            writer.Varint((ulong)((value << 1) ^ (value >> 63)));
        }

        if (scale != 0)
        {
            writer.Tag(2, WireType.Varint);
            writer.Varint(scale);
        }
    }

    public static DateTime Read(FieldReader reader)
    {
        long value = 0;
        ulong scale = 0;
        while (reader.Next(out var field, out var type))
        {
            switch (field, type)
            {
                case (1, WireType.Varint):
                    var zigzag = reader.Varint();
                    value = (long)(zigzag >> 1) ^ -(long)(zigzag & 1);
                    break;
                case (2, WireType.Varint):
                    scale = reader.Varint();
                    break;
                case (1 or 2, _):
                    throw new InvalidDataException("A time is not made of numbers");
                default:
                    reader.Skip(field, type);
                    break;
            }
        }

        return (scale, value) switch
        {
            (ExtremeScale, 1) => DateTime.MaxValue,
            (ExtremeScale, -1) => DateTime.MinValue,
            _ when scale < (ulong)Units.Length => Unscaled(value, Units[scale]),
            _ => throw new InvalidDataException($"A time has the scale {scale} and the value {value}, which can't be"),
        };
    }

    private static (long Value, ulong Scale) Scaled(long ticks)
    {
        // Units run from coarse to fine, so the first that divides evenly is the coarsest; the 1
        // at the end always does. 36 hours after the epoch give (36, 1), 36 hours before it (-36,
        // 1).
        var scale = Array.FindIndex(Units, unit => ticks % unit == 0);
        return (ticks / Units[scale], (ulong)scale);
    }

    private static DateTime Unscaled(long value, long unit)
    {
        // A count from the bytes times a day's ticks can exceed a long, so the range is checked in
        // Int128 before the cast.
        var ticks = DateTime.UnixEpoch.Ticks + ((Int128)value * unit);
        return ticks >= 0 && ticks <= DateTime.MaxValue.Ticks
            ? new DateTime((long)ticks)
            : throw new InvalidDataException("A time lies outside the calendar");
    }
}
