/*
 * Setup makes the sprites still wanting, ten at most, then shows, fills and places them; it can be
 * called again with other numbers, since surplus sprites are only hidden and serve later.
 */
namespace FiveChairs.Game;

/// <summary>A row of places for tokens; as many as the player has are filled.</summary>
public sealed class VIPItems : Component
{
    private const int MostShown = 10;
    private const int InRow = 5;
    private const float Side = 20;
    private const float Step = 23;

    private readonly List<Sprite> _coins = [];

    public void Setup(int current, int max)
    {
        var shown = Math.Clamp(max, 0, MostShown);
        while (_coins.Count < shown)
        {
            var place = Add(new Sprite("token-place", new(Side, Side)) { Name = $"Token {_coins.Count + 1}", Depth = 2 });
            _coins.Add(place);
        }

        // Above five places the upper row takes the larger half: 7 gives 4 above and 3 below, each
        // row centred on 0.
        var top = shown > InRow ? (shown + 1) / 2 : shown;
        for (var i = 0; i < _coins.Count; i++)
        {
            _coins[i].Active = i < shown;
            _coins[i].Picture = i < current ? "token" : "token-place";
            var (place, count, y) = i < top ? (i, top, shown > InRow ? Step / 2 : 0) : (i - top, shown - top, -Step / 2);
            _coins[i].Position = new((place - ((count - 1) / 2f)) * Step, y);
        }
    }
}
