namespace FiveChairs.Game;

/// <summary>An ailment that the terrain takes off a monster and brings to somebody in the party: when whoever shows it says so, else at once.</summary>
public sealed class PassedAilment
{
    private readonly int _level;
    private bool _isTaken;
    private bool _isBrought;

    private PassedAilment(Character giver, Condition ailment, Character receiver)
    {
        (Giver, Ailment, Receiver) = (giver, ailment, receiver);
        _level = giver.ConditionDamages.GetValueOrDefault(ailment, 1);
    }

    public Character Giver { get; }

    public Condition Ailment { get; }

    public Character Receiver { get; }

    /// <summary>None when nothing can be taken, or nobody is there to have it.</summary>
    public static PassedAilment? From(Character? giver)
    {
        if (giver?.Ailments.GetRandomItem() is not { } ailment || Party.Current.GetAlivePlayers().GetRandomItem() is not { } receiver)
            return null;
        return new(giver, ailment, receiver);
    }

    public void Take()
    {
        if (!_isTaken)
            Giver.RemoveCondition(Ailment.Type);
        _isTaken = true;
    }

    public void Bring()
    {
        Take();
        if (!_isBrought && !Receiver.IsDead && GameLibrary.Instance.FindCondition(Ailment.Type) is { } template)
            Condition.Create(Receiver, template, _level);
        _isBrought = true;
    }
}
