/*
 * Carries out a single terrain effect, from the decision whether it acts to the end of its
 * visuals. ApplyTerrainEffect asks ReasonToSkip, announces the effect and hands over to Strike,
 * which shows it, passes on an ailment, then deals damage, buffs and conditions, and last summons
 * or resurrects. Listeners of SummonCharacter and ResurrectCharacter take over bringing monsters
 * to the table and are told null at the end. PassedAilment is set only while Strike shows the
 * effect.
 */
namespace FiveChairs.Game;

public sealed partial class BattleManager
{
    /// <summary>
    /// Pause for an effect that has no visual although a battle view is there; without a view there
    /// is no pause.
    /// </summary>
    private const float UnseenSeconds = 2;
    private const int FullHealth = 100;

    /// <summary>On its way just now.</summary>
    public PassedAilment? PassedAilment { get; private set; }

    /// <summary>Lets one effect act on the combatants.</summary>
    /// <param name="isTutor">For a reason, rather than by each round's chance.</param>
    /// <param name="isNew">Just introduced. Else its name comes first, or its blow would seem to be that of whoever acted last.</param>
    public IEnumerator<Wait> ApplyTerrainEffect(TerrainEffect effect, bool isTutor, bool isNew = false)
    {
        // Ask only once per attempt, since the answer may include a roll of the dice.
        if (ReasonToSkip(effect, isTutor) is { } reason)
        {
            Log.Info($"Terrain Effect '{effect.EffectName}' {reason}", "battle");
            yield break;
        }

        if (!isNew)
        {
            BattleEvents.Current.TerrainActs.Tell(listener => listener(effect));
            yield return Wait.Seconds(DelayManager.Instance.TerrainDelay);
        }

        yield return Wait.For(Strike(effect));
        // Null ends the announcement. It is also told for a new effect, whose start is not
        // announced here.
        BattleEvents.Current.TerrainActs.Tell(static listener => listener(null));
    }

    private IEnumerator<Wait> Strike(TerrainEffect effect)
    {
        Log.Info($"Terrain Effect '{effect.EffectName}' Applied", "battle");
        var shown = ShowTerrainVisual(effect.Effect, effect.AudioEffect);
        // Chosen before the visual plays, because the script needs the giver.
        PassedAilment = effect.TransformCondition ? PassedAilment.From(FirstMonsterWithCondition()) : null;
        if (shown is null)
            yield return Wait.Seconds(IBattleView.Current is null ? 0 : UnseenSeconds);
        else if (shown.Play(PassedAilment?.Giver) is { } script)
            yield return Wait.For(WaitWithTimeout(() => script.IsDone, "the end of a terrain effect"));
        else if (shown.Lifetime is { } seconds)
            yield return Wait.Seconds(seconds * 0.33f);
        // Brought after the visual and before the saving throws; cleared so that the next effect
        // does not find an old ailment.
        PassedAilment?.Bring();
        PassedAilment = null;

        if (shown is not null && ShowTerrainVisual(effect.Effect2, "") is { } second && second.Play(null) is { } secondScript)
            yield return Wait.For(WaitWithTimeout(() => secondScript.IsDone, "the end of a terrain effect"));

        // Must finish before the two calls below, or a monster that is just arriving or raised
        // would be struck by the same effect.
        yield return Wait.For(AffectCharacters(effect));
        Summon(effect);
        ResurrectMonster(effect);
        if (shown is { Lifetime: { } life })
            yield return Wait.Seconds(life * 0.66f);
        // Told even when nobody was called or raised, so listeners must accept null without a
        // monster before it.
        SummonCharacter?.Invoke(null);
        ResurrectCharacter?.Invoke(null);
        if (!effect.EveryRound || !shown.IsAlive())
            yield break;
        // The wait also ends by timeout. A visual that is still alive then gets marked, so that it
        // may be destroyed.
        yield return Wait.For(WaitWithTimeout(() => !shown.IsAlive() || shown.MarkedAsCanDestroy, "the end of a terrain effect"));
        if (shown.IsAlive())
            shown.MarkedAsCanDestroy = true;
    }

    /// <summary>
    /// Null means that the effect may act; otherwise the text goes to the log.
    /// </summary>
    private string? ReasonToSkip(TerrainEffect effect, bool isTutor)
    {
        // The dice are rolled only for an effect of every round that is neither forced nor there
        // for a reason. With Chance 30 a roll of 45 skips it, while a roll of 30 lets it act.
        var byChance = !isTutor && effect.EveryRound && !ForceTerrainEffectsOn && Dice.Rules.Range(0, 100) > effect.Chance;
        // Protection of the party stops an effect even when it is forced or there for a reason.
        if (IsPartyProtected || byChance)
            return $"isCancelled: Bad random luck {IsPartyProtected}";
        if (effect.Summon is not null && Formation.MonstersAlive >= Formation.TrueMaxMonsterCount)
            return "Cancelled: No room for summons";
        return effect.ResurrectDeadEnemy && Formation.GetAllDeadMonsters().Count == 0 ? "Cancelled: No enemies to resurrect" : null;
    }

    private static MonsterCharacter? FirstMonsterWithCondition() =>
        Formation.GetAllMonsters(includingDead: false).Find(static monster => monster.Conditions.Count > 0);

    /// <summary>
    /// Without anybody to show effects the sound is still played, and null tells Strike that there
    /// is no visual to wait for.
    /// </summary>
    private static ShownEffect? ShowTerrainVisual(string name, string sound)
    {
        if (IEffects.Current is { } effects)
            return effects.ShowOverTable(name, sound);
        MediaLibrary.PlayAudio(sound);
        return null;
    }

    /// <summary>Damage, buffs and conditions, in the order of turns.</summary>
    private IEnumerator<Wait> AffectCharacters(TerrainEffect effect)
    {
        // Those who failed are collected first, so that a condition given to one cannot influence
        // the throws of those after him, and all fall ill together.
        var failed = new List<Character>();
        // A copy, since damage and the pauses in this loop can change the order of turns.
        foreach (var character in Initiative.Characters.ToList())
        {
            var isMember = character is PlayerCharacter;
            if (character.IsDead || character.IsFeared || (isMember ? effect.DoNotAffectCharacters : effect.DoNotAffectEnemies))
                continue;
            if (effect.DamageAll >= 1)
                character.ApplyDamage(effect.DamageAll, cause: effect);
            if ((isMember ? effect.PlayersBuff : effect.EnemiesBuff) is { } buff)
                GiveTerrainBuff(character, buff, isMember ? effect.BuffEffectNamePlayers : effect.BuffEffectNameEnemies);
            // Whoever the damage above has killed makes no saving throw.
            if (effect.Condition is not { } condition || character.IsDead)
                continue;
            var resisted = ResistsCondition(character, effect, condition);
            // A reroll gives one second try, and its result stands.
            if (!resisted && character.HasReroll)
            {
                character.ShowFloater(Texts.Current.Get("Floater_Reroll"));
                yield return Wait.Seconds(DelayManager.Instance.RerollDelay);
                resisted = ResistsCondition(character, effect, condition);
            }

            if (!resisted && effect.RollType != Condition.AttributeRollType.None)
                failed.Add(character);
        }

        if (failed.Count == 0)
            yield break;
        yield return Wait.Seconds(DelayManager.Instance.SavingThrowDelay);
        foreach (var character in failed)
            Condition.Create(character, effect.Condition, effect.ConditionLevel);
    }

    private static void GiveTerrainBuff(Character character, Buff buff, string effectName)
    {
        var effect = character.CreateEffect(effectName, loop: true);
        effect?.Name += "-buff";
        // Each character gets a copy, so that the effect's own buff stays unused for the next one.
        buff.Copy().Activate(character, effect);
    }

    /// <summary>
    /// Runs again for a reroll, so both throws are shown. Only a success is counted, hence at most
    /// once per character and effect.
    /// </summary>
    private static bool ResistsCondition(Character character, TerrainEffect effect, Condition condition)
    {
        var resisted = character.SavingThrow(effect.RollType, effect.BonusToRoll + character.BonusToConditionResistRoll(condition));
        character.ShowThrow($"{effect.RollType}", resisted, condition);
        if (resisted)
            StatsCenter.ConditionResisted(condition.Type, character is PlayerCharacter);
        return resisted;
    }

    // Where nobody shows how it comes to the table, it is simply there.
    private void Summon(TerrainEffect effect)
    {
        // Room is checked again here, because time has passed since ReasonToSkip looked and the
        // formation may have changed.
        if (effect.Summon is not MonsterCharacter called || !Formation.CanAddMonster(called, createBattle: false))
            return;
        if (SummonCharacter is null)
            Formation.AddMonsterMidBattle(called);
        else
            SummonCharacter(called);
    }

    private void ResurrectMonster(TerrainEffect effect)
    {
        // The dead are looked up anew, and nothing happens when none is left.
        if (!effect.ResurrectDeadEnemy || Formation.GetRandomDeadMonster() is not { } dead)
            return;
        if (ResurrectCharacter is null)
            dead.Resurrect(FullHealth);
        else
            ResurrectCharacter(dead);
    }
}
