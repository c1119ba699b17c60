/*
 * Carries out what a skill does apart from its targets, after UseSkill has dealt with those and
 * before the followers start. ApplyTargetlessEffects sends a player's summon to SummonAlly, whose
 * ally attacks a random target, and another user's to SummonMonster, which puts a monster into a
 * free slot of the formation. ResolvingSummons is raised before either routine and lowered after
 * it.
 */
namespace FiveChairs.Game;

public sealed partial class Skill
{
    private const float AllyArrivalSeconds = 2;
    private const float BossPauseSeconds = 0.5f;

    /// <summary>What it does beside its targets: calls a creature, or lets its user take cover.</summary>
    public IEnumerator<Wait> ApplyTargetlessEffects()
    {
        var battle = BattleManager.Instance;
        if (HasSummon)
        {
            // The battle waits while it counts any, so the count must fall in every case.
            battle?.ResolvingSummons += 1;
            yield return Run(User is PlayerCharacter ? SummonAlly() : SummonMonster(User));
            battle?.ResolvingSummons -= 1;
        }

        // The member whose turn it is gets no cover here, nor does one who is under cover already.
        if (Cover && battle is { InBattle: true } && User is PlayerCharacter { UnderCover: false } member && battle.Initiative.CharWithTurn != member)
            member.StartCover(false);
    }

    private IEnumerator<Wait> SummonAlly()
    {
        if (GameLibrary.Instance.GetMonster(SummonMinion)?.Copy() is not PlayerSummon ally)
        {
            Log.Error($"{Name} can't call \"{SummonMinion}\": that is no ally");
            yield break;
        }

        ally.Setup(this);
        ally.CreateEffect(EffectName, audioEffect: AudioEffect, caster: User);
        yield return Wait.Seconds(AllyArrivalSeconds);
        if (ally.IsActiveInScene) // its master may have left the game since
            yield return ally.Run(ally.AttackRandomTarget());
    }

    private IEnumerator<Wait> SummonMonster(Character summoner)
    {
        var formation = MonsterManager.Current;
        if (!IsAllowedToTrigger() || GameLibrary.Instance.GetMonster(SummonMinion) is not { } template)
            yield break;
        // PauseBeforeCallbacks may wait for LatestEffect. Played this early, the effect shows even
        // when no slot turns out to be free.
        if (ForceEffectOnCaster)
            LatestEffect = summoner.CreateEffect(EffectName, audioEffect: AudioEffect, caster: summoner);
        if (summoner.IsKingCookie)
            yield return Wait.Seconds(BossPauseSeconds);
        // A negative slot means that the row has no room, and nobody comes.
        var place = summoner.IsKingCookie ? formation.TryGetFreeFrontRowSlot() : formation.TryGetFreeBackRowSlot();
        if (place < 0)
            yield break;
        if (formation.AddMonsterMidBattle(template, place) is not { } newcomer)
            yield break;
        if ((int)SummonLevel is > 0 and var summonLevel)
        {
            newcomer.Level = summonLevel;
            newcomer.FullHeal();
        }

        // Must follow the full heal, which would undo the split: a summoner at 100 drops to 50,
        // and the newcomer starts at 50.
        if (SummonDivideCasterCurrentHp)
        {
            var half = summoner.HpTarget / 2;
            summoner.SetHealth(half, instant: false);
            newcomer.SetHealth(half, instant: true);
        }

        if (!ForceEffectOnCaster)
            LatestEffect = newcomer.CreateEffect(EffectName, audioEffect: AudioEffect, caster: summoner);
    }
}
