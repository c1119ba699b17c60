namespace FiveChairs.Game;

/// <summary>The order of turns. The dead and the frightened keep their place and are passed over.</summary>
public sealed class InitiativeRoll
{
    private const int MostThrows = 5;
    private int _currentTurn = -1;

    public List<Character> initiative { get; private set; } = [];

    public IReadOnlyList<Character> Characters => initiative;

    public int currentTurn => _currentTurn;

    /// <summary>Counted from 1.</summary>
    public int roundNumber { get; set; }

    /// <summary>The last turn began a new round.</summary>
    public bool roundOver { get; set; }

    /// <summary>None before the first turn.</summary>
    public Character? CharWithTurn => _currentTurn >= 0 && _currentTurn < initiative.Count ? initiative[_currentTurn] : null;

    public void Reset()
    {
        initiative = [];
        _currentTurn = -1;
        roundNumber = 1;
    }

    public void AddCharacters(IEnumerable<Character> chars) => initiative.AddRange(chars);

    public void AddCharacter(Character character) => initiative.Add(character);

    public void ReplaceCharacter(Character newcharacter) => initiative[_currentTurn] = newcharacter;

    /// <summary>Initiative plus a twelve-sided die; ties are thrown again a few times.</summary>
    public void Roll()
    {
        foreach (var character in initiative)
        {
            var total = 0;
            for (var throws = 0; throws < MostThrows; throws++)
            {
                total = character.initiative + Dice.Rules.Roll(12);
                if (!initiative.Exists(other => other != character && other.auxInitiative == total))
                    break;
            }

            character.auxInitiative = total;
        }

        initiative = [.. initiative.OrderByDescending(character => character.auxInitiative)];
    }

    /// <summary>Passes the turn on; -1 when nobody can act.</summary>
    public int NextTurn()
    {
        var next = GetNextTurnNumber();
        if (next < 0)
            return next;
        roundOver = next < _currentTurn;
        if (roundOver)
            roundNumber++;
        _currentTurn = next;
        HUD.Instance?.UpdateBattleHUDs(CharWithTurn);
        return next;
    }

    public int GetNextTurnNumber()
    {
        for (var step = 1; step <= initiative.Count; step++)
        {
            var next = (_currentTurn + step) % initiative.Count;
            if (initiative[next] is { isDead: false, isFeared: false, IsDestroyed: false })
                return next;
        }

        return -1;
    }

    /// <summary>The chair of the n-th party member in turn order, or -1.</summary>
    public int GetInitiativePosition(int position) => initiative.OfType<PlayerCharacter>().ElementAtOrDefault(position)?.position ?? -1;
}
