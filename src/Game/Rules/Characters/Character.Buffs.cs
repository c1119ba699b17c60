namespace FiveChairs.Game;

public abstract partial class Character
{
    /// <summary>Puts a buff on it. One of the same name gives way, or is added to the new one.</summary>
    public void AddBuff(Buff newBuff, bool canStack)
    {
        if (buffs.Find(buff => buff.Name == newBuff.Name) is { } running)
        {
            if (canStack)
                newBuff += running;
            running.Deactivate();
            buffs.Remove(running);
        }

        buffs.Add(newBuff);
        BuffsChanged(newBuff);
    }

    /// <summary>Takes it off the list; its own end calls this.</summary>
    public void RemoveBuff(Buff buff)
    {
        if (buffs.Remove(buff))
            BuffsChanged(buff);
    }

    public void RemoveBuffs(Buff.DeactivateCondition deactivateCondition)
    {
        if (!buffs.Exists(buff => buff.deactivateCondition == deactivateCondition))
            return;
        foreach (var buff in buffs.FindAll(buff => buff.deactivateCondition == deactivateCondition))
            buff.Deactivate();
    }

    private void BuffsChanged(Buff buff)
    {
        if (buff is not { body: 0, mind: 0, hp: 0, mp: 0 })
            UpdateStats();
        FireEvent(CharacterEvents.Kind.Stats);
    }
}
