/*
 * Decides how much a character can keep off in a hit, by resistance, by immortality or by chance.
 * Resistance, its cap and both chances are worked out anew at each read; only _wasImmortal is
 * remembered in between. Ricochets and Dodges roll through RollsWithinShare, show their own
 * effects and return true when the blow has been turned away.
 */
namespace FiveChairs.Game;

public abstract partial class Character
{
    private const float DefaultResistanceCap = 0.5f;

    private static readonly Colour MissColour = new(0.5f, 0.5f, 0.5f);

    private bool _wasImmortal;

    public float RedirectDamagePercentage => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.DamageRedirect);

    public float NullifyDamagePercentage => GetAllPassiveBonuses(SkillsEnum.None, ItemAttributeType.DamageNullify);

    /// <summary>The largest share of a hit that resistance can take off.</summary>
    public float DamageResistanceCap =>
        GetAllPassiveBonuses(SkillsEnum.DamageResistanceCap, ItemAttributeType.Nothing) is > 0 and var cap ? cap : DefaultResistanceCap;

    public int ResistDamage
    {
        get
        {
            var resistance = BaseResistDamage + PassiveResistDamage;
            if (this is MonsterCharacter)
                resistance += Party.Current.GetEnemyResistDamage();
            // A negative sum becomes 0 before the percentage is added: 4 + 2 at 0.5 gives 6 + 3 =
            // 9, while 4 - 6 gives 0.
            resistance = Math.Max(0, resistance);
            return resistance + Rounded(resistance * PassiveDRPercentage);
        }
    }

    /// <summary>While another of its side lives. Says once when that is over.</summary>
    public bool Immortal
    {
        get
        {
            if (!GetPassiveSkillBonusesBool(SkillsEnum.Immortality))
                return false;
            if (HasLivingFriends)
                return _wasImmortal = true;
            // _wasImmortal is still set only at the first read after the friends are gone; the
            // return below lowers it, so the line isn't repeated.
            if (_wasImmortal && this is MonsterCharacter monster)
            {
                TableState.Current?.InBattleChat = true;
                ITalk.Current?.RandomChat(ChatCategory.ImmortalOff, 1, monster.ChatIndex);
                TableState.Current?.InBattleChat = false;
            }

            return _wasImmortal = false;
        }
    }

    /// <summary>The same, and says nothing.</summary>
    public bool IsImmortalNow => GetPassiveSkillBonusesBool(SkillsEnum.Immortality) && HasLivingFriends;

    private bool HasLivingFriends => (IsPlayer ? Party.Current.PlayersAlive() : MonsterManager.Current.MonstersAlive) >= 2;

    /// <summary>
    /// A share of 0.25 wins against rolls of 1 to 24. At 0.01 or less it fails at once and uses up
    /// no die.
    /// </summary>
    private static bool RollsWithinShare(float share) => share * 100 > 1 && share * 100 > Dice.Rules.Next(1, 100);

    private void ShowMiss()
    {
        if (ICombatLabels.Current is not null)
            ShowFloater(Texts.Current.Get("Floater_Dodge"), 0, MissColour, useHalfBold: false, enableColorTween: false);
    }

    private bool Ricochets(Blow blow)
    {
        if (!RollsWithinShare(RedirectDamagePercentage))
            return false;
        // The damage goes on in full, and still pierces if it did. With no monster alive nobody
        // takes it, but the blow is turned away all the same.
        MonsterManager.Current.GetRandomAliveMonster()?.ApplyDamage(blow.Damage, armorPiercing: blow.IsPiercing);
        ShowFloaterText("Floater_Ricochet");
        CreateEffect("reflect");
        return true;
    }

    private bool Dodges(Blow blow)
    {
        // A blow without damage ends here before the roll, so it is never announced as avoided.
        if (blow.Damage == 0 || !RollsWithinShare(NullifyDamagePercentage))
            return false;
        Events.RaiseHitAvoided(this);
        ShowMiss();
        MediaLibrary.PlayMissSound();
        CreateEffect("skill-fx/acrobatics");
        return true;
    }
}
