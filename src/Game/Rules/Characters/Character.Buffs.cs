namespace FiveChairs.Game;

public abstract partial class Character
{
    /// <summary>Puts a buff on it. One of the same name gives way, or is added to the new one.</summary>
    public void AddBuff(Buff newBuff, bool canStack)
    {
        if (Buffs.Find(buff => buff.Name == newBuff.Name) is { } running)
        {
            if (canStack)
                newBuff += running;
            running.Deactivate();
            Buffs.Remove(running);
        }

        Buffs.Add(newBuff);
        BuffsChanged(newBuff);
    }

    /// <summary>Takes it off the list; its own end calls this.</summary>
    public void RemoveBuff(Buff buff)
    {
        if (Buffs.Remove(buff))
            BuffsChanged(buff);
    }

    public void RemoveBuffs(Buff.DeactivateCondition deactivateCondition)
    {
        if (!Buffs.Exists(buff => buff.EndsOn == deactivateCondition))
            return;
        foreach (var buff in Buffs.FindAll(buff => buff.EndsOn == deactivateCondition))
            buff.Deactivate();
    }

    private void BuffsChanged(Buff buff)
    {
        if (buff is not { Body: 0, Mind: 0, Hp: 0, Mp: 0 })
            UpdateStats();
        FireEvent(CharacterEvents.Kind.Stats);
    }
}
