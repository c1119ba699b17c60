/*
 * Asks once for the result of each number of the die, groups the numbers by it and builds one row
 * for each result, under a strip of faces. The whole layout is made in the constructor, so a later
 * change in what resultOf returns isn't seen. Light then only changes how strongly the finished
 * rows show.
 */
namespace FiveChairs.Screens;

/// <summary>Below the die for the road: what each of its numbers brings. What it shows in the end stays lit.</summary>
public sealed class TravelOdds : Component
{
    private const float Width = 140;
    private const float RowHeight = 15;
    private const float Border = 5;
    private const float NumberWidth = 34;
    private const float PassedAlpha = 0.35f;

    private const float FacesRoom = 9;

    private readonly List<(Range Numbers, Label[] Labels)> _rows = [];
    private readonly FaceRow _faces = new(Width - (2 * Border) - 2, depth: 1);

    /// <param name="resultOf">What a number leads to.</param>
    public TravelOdds(Func<int, TravelResult> resultOf)
    {
        Name = "Odds";
        // The order is that of the enum's values, with the highest in the top row.
        var results = Enumerable.Range(1, PartyDie.Sides).GroupBy(resultOf).OrderByDescending(static numbers => numbers.Key).ToList();
        var height = (results.Count * RowHeight) + (2 * Border) + FacesRoom;
        Object.Attach(Skin.Frame(Skin.DarkPanel, Width, height));
        Add(_faces).Position = new(0, (height / 2) - Border - (FaceRow.Height / 2) - 1);
        // At least one number must lead to a success, since Min throws on an empty sequence. The
        // strip is then given everything from the lowest such number up to the highest side.
        var safe = results.Where(static numbers => numbers.Key is TravelResult.Success or TravelResult.SpecialSuccess);
        _faces.Show(safe.Min(static numbers => numbers.Min()), PartyDie.Sides);
        // Centre of the top row. Three results give (2 * 15 - 9) / 2 = 10.5, then -4.5 and -19.5;
        // the last row ends at -27, just inside the border of a frame 64 high.
        var y = (((results.Count - 1) * RowHeight) - FacesRoom) / 2;
        foreach (var numbers in results)
        {
            // Only the ends are kept, so the numbers of one result must follow each other without
            // a gap.
            var (lowest, highest) = (numbers.Min(), numbers.Max());
            var range = lowest == highest ? $"{lowest}" : $"{lowest}-{highest}";
            var (key, colour) = WordOf(numbers.Key);
            var number = Add(new Line
            {
                Text = range, Position = new((NumberWidth - Width) / 2 + Border, y), Size = new(NumberWidth, RowHeight), Depth = 1,
            }.OnPicture());
            var word = Add(new Line(key)
            {
                Colour = colour, Outline = Skin.Outline, Pivot = new(0, 0.5f),
                Position = new((-Width / 2) + NumberWidth + (2 * Border), y),
                Size = new(Width - NumberWidth - (3 * Border), RowHeight), Depth = 1,
            });
            // The end of a Range is exclusive: 3-5 is stored as 3..6, and Light compares
            // accordingly.
            _rows.Add((lowest..(highest + 1), [number, word]));
            y -= RowHeight;
        }
    }

    /// <summary>The die lies still.</summary>
    public void Light(int number)
    {
        _faces.Fall(number);
        foreach (var (numbers, labels) in _rows)
        {
            var isIt = number >= numbers.Start.Value && number < numbers.End.Value;
            foreach (var label in labels)
                label.Alpha = isIt ? 1 : PassedAlpha;
            if (isIt)
                labels[1].Object.PunchScale(new(0.15f), 0.3f);
        }
    }

    private static (string Key, Colour Colour) WordOf(TravelResult result) => result switch
    {
        TravelResult.SpecialSuccess => ("TravelOdds_Luck", MapScreen.Free),
        TravelResult.Success => ("TravelOdds_Safe", MapScreen.Safe),
        TravelResult.Ambush => ("TravelResult_Ambush", MapScreen.Bad),
        _ => ("TravelOdds_Lost", MapScreen.Bad),
    };
}
