namespace FiveChairs.Game;

/// <summary>
/// Keeps the enemies brisk: however many of them act in a row, the party is back within five seconds. Neighbours of one kind act
/// together, in one volley.
/// </summary>
public sealed class EnemyPace
{
    private const float MostSeconds = 3.9f;
    private const float MostHaste = 5;

    // What an action takes when nobody hurries; in a volley there are no pauses.
    private const float AttackSeconds = 0.7f;
    private const float AttackInVolleySeconds = 0.4f;
    private const float SkillSeconds = 2.5f;
    private const float SkillInVolleySeconds = 0.9f;
    private const float AilmentSeconds = 1; // its die, then its damage

    // Only the last of a volley gives time to read what came of it.
    private const float VolleyHaste = 2.2f;

    private readonly List<MonsterCharacter> _volley = [];
    private string _announced = "";
    private float _spent;
    private double _since;

    /// <summary>Those who act together now, and still have to.</summary>
    public IReadOnlyList<MonsterCharacter> Volley => _volley;

    /// <summary>Somebody's turn begins; whoever comes next is known.</summary>
    public void Begin(InitiativeRoll order)
    {
        var delays = DelayManager.Instance;
        if (order.CharWithTurn is not MonsterCharacter active)
        {
            Rest();
            return;
        }

        if (_volley.Count == 0)
            _spent = 0; // the first in a row

        delays.IsInVolley = !order.RoundOver && _volley.Count > 1 && _volley[1] == active;
        if (!delays.IsInVolley)
            _announced = "";
        var row = order.Upcoming().TakeWhile(static next => next is MonsterCharacter).Cast<MonsterCharacter>().ToList();
        _volley.Clear();
        _volley.AddRange(row.TakeWhile(next => next.Name == active.Name && order.Initiative.IndexOf(next) >= order.CurrentTurn)); // a new round has its own
        delays.HasVolleyAfter = _volley.Count > 1;

        var needed = 0f;
        for (var i = 0; i < row.Count; i++)
            needed += SecondsOf(row[i], isFollowed: i + 1 < row.Count && row[i].Name == row[i + 1].Name);
        delays.Haste = Math.Clamp(needed / Math.Max(0.1f, MostSeconds - _spent), delays.HasVolleyAfter ? VolleyHaste : 1, MostHaste);
        _since = Clock.Current.Game;
        delays.EnemiesSince = _since - _spent;
    }

    /// <summary>Nobody has to hurry: the party acts, or the fight is over.</summary>
    public void Rest()
    {
        var delays = DelayManager.Instance;
        _volley.Clear();
        (delays.Haste, delays.EnemiesSince, delays.IsInVolley, delays.HasVolleyAfter) = (1, null, false, false);
    }

    /// <summary>Its turn is over; what the table has to tell meanwhile takes nothing from the others.</summary>
    public void End()
    {
        var now = Clock.Current.Game;
        _spent += (float)(now - _since);
        _since = now;
    }

    /// <summary>Whether its name has to be read first: in a volley that goes without saying.</summary>
    public bool Announces(Skill skill)
    {
        var isNew = _announced != skill.Name;
        _announced = skill.Name;
        return isNew;
    }

    private static float SecondsOf(MonsterCharacter monster, bool isFollowed)
    {
        var attack = isFollowed ? AttackInVolleySeconds : AttackSeconds;
        var skill = isFollowed ? SkillInVolleySeconds : SkillSeconds;
        var action = monster.AlwaysUsesSkill ? skill
            : monster.Skills.Count > 0 ? (attack + skill) / 2
            : attack;
        return (monster.Conditions.Count * AilmentSeconds) + (Math.Max(1, monster.NumberOfAttacks) * action);
    }
}
