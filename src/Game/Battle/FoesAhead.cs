namespace FiveChairs.Game;

/// <summary>Monsters as they would stand on the table in a fight that hasn't begun, for its <see cref="BattleProspect"/>.</summary>
internal sealed class FoesAhead : IDisposable
{
    private readonly Dictionary<string, MonsterCharacter> _kinds = new(StringComparer.Ordinal);

    /// <summary>As <see cref="BattleProspect.Danger"/>, of a single one.</summary>
    public static float DangerOf(Character monster)
    {
        using var foes = new FoesAhead();
        return new BattleProspect(foes.Seat([monster])).Danger;
    }

    /// <summary>Whoever finds no room stays away.</summary>
    public List<MonsterCharacter> Seat(IEnumerable<Character> templates)
    {
        List<MonsterCharacter> seated = [];
        foreach (var template in templates.OfType<MonsterCharacter>())
        {
            if (seated.Count < MonsterManager.GetTrueMaxMonsters(seated.Select(static other => other.Size).Append(template.Size).Max()))
                seated.Add(CopyOf(template));
        }

        return seated;
    }

    public void Dispose()
    {
        foreach (var copy in _kinds.Values)
            copy.Destroy();
    }

    // Only an initialised monster knows its strength.
    private MonsterCharacter CopyOf(MonsterCharacter template)
    {
        if (_kinds.TryGetValue(template.Name, out var known))
            return known;
        var copy = (MonsterCharacter)template.Copy();
        copy.InitializeMonster();
        return _kinds[template.Name] = copy;
    }
}
