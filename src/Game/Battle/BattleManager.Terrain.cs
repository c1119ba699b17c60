namespace FiveChairs.Game;

// What place, monsters and equipment do to a battle.
public sealed partial class BattleManager
{
    private const float ShownSeconds = 1.5f;

    /// <summary>Raised with the monster that a terrain effect calls, and with none when the effect ends. Whoever listens brings it to the table.</summary>
    public event Action<Character?>? SummonCharacter;

    /// <summary>The same with a dead monster to be raised.</summary>
    public event Action<Character?>? ResurrectCharacter;

    /// <summary>Whether this battle uses them at all.</summary>
    public bool UseTerrainEffects { get; set; }

    /// <summary>For trying things out: effects act in all battles and in each round.</summary>
    public bool ForceTerrainEffectsOn { get; set; }

    /// <summary>In use, and nobody at the table is protected from it.</summary>
    public bool IsTerrainEffectInUse => UseTerrainEffects && !IsPartyProtected;

    public bool DisableResurrection => HasTerrain(static effect => effect.DisableResurrection);

    /// <summary>The terrain on which nobody can be raised.</summary>
    public TerrainEffect? RestOfTheDead => DisableResurrection ? TerrainEffects.Find(static effect => effect.DisableResurrection) : null;

    public bool DisableThreat => HasTerrain(static effect => effect.DisableThreat);

    public bool InflictRandomCondition => HasTerrain(static effect => effect.InflictRandomCondition);

    public bool LimitAttackRange => HasTerrain(static effect => effect.LimitAttackRange);

    private static bool IsPartyProtected
    {
        get
        {
            foreach (var member in Party.Current.Players.Values)
            {
                if (member.ProtectedFromTerrainEffects)
                    return true;
            }

            return false;
        }
    }

    /// <summary>Gathers the effects of this battle, and lets each act once.</summary>
    /// <param name="forceEnable">In another world: the effects act in any case, but the place has none.</param>
    public IEnumerator<Wait> InitTerrainEffects(bool forceEnable)
    {
        UseTerrainEffects = ForceTerrainEffectsOn || forceEnable || !(Session.IsInCutScene || Journey.Current.FirstVisit || CurrentBattleIsQuestBattle);
        TerrainEffects.Clear();
        TerrainEffects.AddRange(TerrainEffectsAtStart(withPlace: !forceEnable));
        if (TerrainEffects.Exists(static effect => effect.OverrideAllOtherTerrainEffects))
            TerrainEffects.RemoveAll(static effect => !effect.OverrideAllOtherTerrainEffects);
        if (!UseTerrainEffects)
        {
            Log.Info("Terrain Effects Avoided", "battle");
            yield return Wait.NextFrame;
            yield break;
        }

        foreach (var effect in TerrainEffects.ToList())
        {
            var end = Scene.Current.Clock.Game + ShownSeconds;
            BattleEvents.Current.TerrainAdded.Tell(listener => listener(effect));
            yield return Wait.For(ApplyTerrainEffect(effect, isTutor: false, isNew: true));
            if (end - Scene.Current.Clock.Game is > 0 and var left)
                yield return Wait.Seconds((float)left);
        }
    }

    /// <summary>Lets those act that come with every round.</summary>
    public IEnumerator<Wait> ApplyAllTerrainEffects()
    {
        if (!UseTerrainEffects)
            yield break;
        foreach (var effect in TerrainEffects.FindAll(static effect => effect.EveryRound))
        {
            if (!IsOver)
                yield return Wait.For(ApplyTerrainEffect(effect, isTutor: false));
        }
    }

    /// <summary>Ends one of the terrain's effects, whichever; false when there is none.</summary>
    public bool DisableEnvironmentEffect()
    {
        if (TerrainEffects.GetRandomItem() is not { } effect)
            return false;
        TerrainEffects.Remove(effect);
        BattleEvents.Current.TerrainRemoved.Tell(listener => listener(effect));
        return true;
    }

    private static IEnumerable<TerrainEffect> TerrainEffectsAtStart(bool withPlace)
    {
        List<TerrainEffect> ofPlace = withPlace && Journey.Current.CurrentPlace is { } place ? place.TerrainEffects : [];
        if (Journey.Current.CurrentPlace is { RandomizeOneTerrainEffect: true } && ofPlace.Count > 0)
            ofPlace = [Dice.Rules.Pick(ofPlace)];
        return
        [
            .. ofPlace,
            .. Formation.GetAllMonsters(includingDead: true).SelectMany(static monster => monster.CausesTerrainEffects),
            .. Party.Current.Players.Values.SelectMany(static member => member.EquippedItemsFiltered)
                .Select(static item => item.AddsTerrainEffect)
                .OfType<TerrainEffect>(),
        ];
    }

    private bool HasTerrain(Predicate<TerrainEffect> flag) => UseTerrainEffects && TerrainEffects.Exists(flag);
}
