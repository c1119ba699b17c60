/*
 * Derives the largest HP and MP from level, attributes, passive bonuses and doubling, and stores
 * them. UpdateStats recomputes both; MaxHP and MaxMP keep their old numbers until then, while
 * FullHP and FullMP calculate at every read. A lower maximum pulls the HP or MP target down with
 * it, a higher one leaves the target where it was.
 */
namespace FiveChairs.Game;

public abstract partial class Character
{
    public int MaxHP { get; private set; } = 1;

    public int MaxMP { get; protected set; } = 1;

    /// <summary>What <see cref="MaxHP"/> becomes with the next update.</summary>
    public int FullHP => Math.Max(1, Rounded((1 + PassiveHPPercentage) * (GetBaseMaxHP() + PassiveMaxHP))) * (DoubleHp ? 2 : 1);

    public int FullMP => Math.Max(0, Rounded((1 + PassiveMPPercentage) * (GetBaseMaxMP() + PassiveMaxMP))) * (DoubleMp ? 2 : 1);

    /// <summary>The furniture changed: everyone at the table gains or loses.</summary>
    public static void FurnitureChanged()
    {
        foreach (var member in Party.Current.Players.Values)
            member.UpdateStats();
    }

    public int GetBaseMaxHP()
    {
        // Level 1, body 10 and mind 5 give 15 * (10 - 1 + 10 + 5) = 360; without relief a
        // non-player keeps 120 of them, or 180 if elite.
        var points = 15f * ((Level * BodyTotal) - Level + BodyTotal + MindTotal);
        points = WithNewGamePlusRelief(points, 3000);
        if (!IsPlayer && Level == 1)
            points /= 3;
        return BaseMaximum(points);
    }

    public int GetBaseMaxMP() => BaseMaximum(WithNewGamePlusRelief(20f * ((Level * MindTotal) - Level + BodyTotal + MindTotal), 4000));

    public void UpdateStats()
    {
        UpdateMaxHP();
        UpdateMaxMP();
    }

    public void UpdateMaxHP()
    {
        var old = MaxHP;
        MaxHP = FullHP;
        if (HpTarget > MaxHP)
            HpTarget = MaxHP;
        if (MaxHP != old)
            FireEvent(CharacterEvents.Kind.HP);
    }

    public virtual void UpdateMaxMP()
    {
        var old = MaxMP;
        MaxMP = FullMP;
        if (MpTarget > MaxMP)
            MpTarget = MaxMP;
        if (MaxMP != old)
            FireEvent(CharacterEvents.Kind.MP);
    }

    private int BaseMaximum(float points) => Math.Max(1, Rounded(IsElite ? points * 1.5f : points));

    // Campaigns played anew have much stronger monsters; the strongest get some of it back.
    private float WithNewGamePlusRelief(float points, int relief)
    {
        // With 5000 points and a relief of 3000, round 1 leaves 2000; round 2 would leave -1000,
        // so the full 5000 stay.
        var relieved = this is MonsterCharacter ? points - (GameManager.NewGamePlusRound * relief) : points;
        return relieved > 0 ? relieved : points;
    }
}
