namespace FiveChairs.Game;

/// <summary>The order of turns. The dead and the frightened keep their place and are passed over.</summary>
public sealed class InitiativeRoll
{
    private const int MostThrows = 5;

    // What each threw. Whoever joined without a throw stays behind the others.
    private readonly Dictionary<Character, int> _throws = [];
    private int _currentTurn = -1;

    public List<Character> Initiative { get; private set; } = [];

    public IReadOnlyList<Character> Characters => Initiative;

    public int CurrentTurn => _currentTurn;

    /// <summary>Counted from 1.</summary>
    public int RoundNumber { get; set; }

    /// <summary>The last turn began a new round.</summary>
    public bool RoundOver { get; set; }

    /// <summary>None before the first turn.</summary>
    public Character? CharWithTurn => _currentTurn >= 0 && _currentTurn < Initiative.Count ? Initiative[_currentTurn] : null;

    public void Reset()
    {
        Initiative = [];
        _throws.Clear();
        _currentTurn = -1;
        RoundNumber = 1;
    }

    public void AddCharacters(IEnumerable<Character> chars) => Initiative.AddRange(chars);

    public void AddCharacter(Character character) => Initiative.Add(character);

    /// <summary>Another shape of whoever has the turn keeps its throw.</summary>
    public void ReplaceCharacter(Character newCharacter)
    {
        if (_throws.Remove(Initiative[_currentTurn], out var thrown))
            _throws[newCharacter] = thrown;
        Initiative[_currentTurn] = newCharacter;
    }

    /// <summary>Initiative plus a twelve-sided die; ties are thrown again a few times.</summary>
    public void Roll()
    {
        foreach (var character in Initiative)
        {
            for (var throws = 0; throws < MostThrows; throws++)
            {
                _throws[character] = Dice.Rules.Roll(12);
                character.RolledInitiative = character.Initiative + _throws[character];
                if (!Initiative.Exists(other => other != character && other.RolledInitiative == character.RolledInitiative))
                    break;
            }
        }

        Initiative = [.. Initiative.OrderByDescending(static character => character.RolledInitiative)];
    }

    /// <summary>Whoever froze, or was hurried along, has another place from the next round on. The throws stay.</summary>
    public void ReSortInitiatives()
    {
        foreach (var (character, thrown) in _throws)
            character.RolledInitiative = character.Initiative + thrown;
        Initiative = [.. Initiative.OrderByDescending(character => _throws.ContainsKey(character) ? character.RolledInitiative : int.MinValue)];
    }

    /// <summary>What somebody threw for this battle; 0 when it didn't.</summary>
    public int ThrowOf(Character character) => _throws.GetValueOrDefault(character);

    /// <summary>Passes the turn on; -1 when nobody can act.</summary>
    public int NextTurn()
    {
        var next = GetNextTurnNumber();
        if (next < 0)
            return next;
        RoundOver = next < _currentTurn;
        if (RoundOver)
        {
            RoundNumber++;
            ReSortInitiatives();
            _currentTurn = -1;
            next = GetNextTurnNumber();
        }

        _currentTurn = next;
        BattleEvents.Current.TurnPassed.Tell(listener => listener(CharWithTurn));
        return next;
    }

    /// <summary>Whoever has the turn, and those who follow, once around the table.</summary>
    public IEnumerable<Character> Upcoming() => Enumerable.Range(Math.Max(0, _currentTurn), Initiative.Count)
        .Select(turn => Initiative[turn % Initiative.Count]).Where(CanAct);

    public int GetNextTurnNumber()
    {
        for (var step = 1; step <= Initiative.Count; step++)
        {
            var next = (_currentTurn + step) % Initiative.Count;
            if (CanAct(Initiative[next]))
                return next;
        }

        return -1;
    }

    private static bool CanAct(Character character) => character is { IsDead: false, IsFeared: false, IsDestroyed: false };

    /// <summary>The chair of the n-th party member in turn order, or -1.</summary>
    public int GetInitiativePosition(int position) => Initiative.OfType<PlayerCharacter>().ElementAtOrDefault(position)?.SeatIndex ?? -1;
}
