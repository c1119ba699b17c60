namespace FiveChairs.Game;

/// <summary>How many clues a search may bring, when each who looks finds one or none.</summary>
public sealed class ClueOdds
{
    // The chance of exactly so many clues.
    private readonly float[] _exactly;

    public ClueOdds(IReadOnlyList<float> chances)
    {
        _exactly = new float[chances.Count + 1];
        _exactly[0] = 1;
        for (var looked = 0; looked < chances.Count; looked++)
        {
            for (var clues = looked + 1; clues > 0; clues--)
                _exactly[clues] = float.Lerp(_exactly[clues], _exactly[clues - 1], chances[looked]);
            _exactly[0] *= 1 - chances[looked];
        }
    }

    /// <summary>What comes most often; none only when that is likelier than any.</summary>
    public int Likeliest => _exactly[0] > 0.5f ? 0 : Array.IndexOf(_exactly, _exactly.Skip(1).Max(), 1);

    public float AtLeast(int clues) => clues <= 0 ? 1 : Math.Min(1, _exactly.Skip(clues).Sum());
}
