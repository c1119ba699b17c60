namespace FiveChairs.Game;

public abstract partial class Character
{
    public int maxHP { get; private set; } = 1;

    public int maxMP { get; protected set; } = 1;

    /// <summary>The furniture changed: everyone at the table gains or loses.</summary>
    public static void FurnitureChanged()
    {
        foreach (var member in GameManager.Current?.players.Values ?? [])
            member.UpdateStats();
    }

    public int GetBaseMaxHP()
    {
        var points = 15f * ((Level * bodytotal) - Level + bodytotal + mindtotal);
        points = Relieved(points, 3000);
        if (!isPlayer && Level == 1)
            points /= 3;
        return BaseMaximum(points);
    }

    public int GetBaseMaxMP() => BaseMaximum(Relieved(20f * ((Level * mindtotal) - Level + bodytotal + mindtotal), 4000));

    public void UpdateStats()
    {
        UpdateMaxHP();
        UpdateMaxMP();
    }

    public void UpdateMaxHP()
    {
        var old = maxHP;
        maxHP = Math.Max(1, Rounded((1 + PassiveHPPercentage) * (GetBaseMaxHP() + PassiveMaxHP)));
        if (DoubleHp)
            maxHP *= 2;
        if (hpTarget > maxHP)
            hpTarget = maxHP;
        if (maxHP != old)
            FireEvent(CharacterEvents.Kind.HP);
    }

    public virtual void UpdateMaxMP()
    {
        var old = maxMP;
        maxMP = Math.Max(0, Rounded((1 + PassiveMPPercentage) * (GetBaseMaxMP() + PassiveMaxMP)));
        if (DoubleMp)
            maxMP *= 2;
        if (mpTarget > maxMP)
            mpTarget = maxMP;
        if (maxMP != old)
            FireEvent(CharacterEvents.Kind.MP);
    }

    private int BaseMaximum(float points) => Math.Max(1, Rounded(isElite ? points * 1.5f : points));

    // Campaigns played anew have much stronger monsters; the strongest get some of it back.
    private float Relieved(float points, int relief)
    {
        var relieved = this is MonsterCharacter ? points - (GameManager.NewGamePlusRound * relief) : points;
        return relieved > 0 ? relieved : points;
    }
}
