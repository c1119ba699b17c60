using System.Diagnostics.CodeAnalysis;

namespace FiveChairs.Game;

/// <summary>Who sits on which of the five chairs.</summary>
public sealed class Seats
{
    private readonly PlayerCharacter?[] _chairs = new PlayerCharacter?[Constants.MaxPlayerCharacters];
    private PlayerCharacter[] _seated = [];

    /// <summary>Those seated, by chair.</summary>
    public IReadOnlyList<PlayerCharacter> Values => _seated;

    /// <summary>The same for rules that run all the time: walking it doesn't allocate.</summary>
    public ReadOnlySpan<PlayerCharacter> Seated => _seated;

    public int Count => _seated.Length;

    /// <summary>None for an empty chair, or one that doesn't exist.</summary>
    [DisallowNull]
    public PlayerCharacter? this[int chair]
    {
        get => chair >= 0 && chair < _chairs.Length ? _chairs[chair] : null;
        set => Seat(chair, value);
    }

    public bool ContainsKey(int chair) => this[chair] is not null;

    public void Remove(int chair) => Seat(chair, null);

    public void Clear()
    {
        Array.Clear(_chairs);
        _seated = [];
    }

    // A new list each time: whoever walks the old one isn't disturbed.
    private void Seat(int chair, PlayerCharacter? member)
    {
        _chairs[chair] = member;
        _seated = [.. _chairs.OfType<PlayerCharacter>()];
    }
}
