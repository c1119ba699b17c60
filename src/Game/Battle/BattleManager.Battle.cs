namespace FiveChairs.Game;

// A battle from its first step to its last.
public sealed partial class BattleManager
{
    // Something that should have ended long ago must not hold the table up for ever.
    private const float TimeoutSeconds = 10;

    /// <summary>The player went elsewhere and can't come back to it.</summary>
    private static bool PlayerWentElsewhere => TableState.Current is { IsInBattleMode: false };

    private bool IsOver => Formation.MonstersAlive == 0 || Party.Current.PlayersAlive() == 0 || HasFled;

    /// <summary>Fights the monsters on the table to the end. While a battle runs, no other begins.</summary>
    /// <param name="isQuestBattle">It belongs to the quest or the secret encounter in progress.</param>
    /// <param name="difficultyDiamonds">Diamonds that the player plays for.</param>
    public IEnumerator<Wait> BattleMode(bool isQuestBattle, int difficultyDiamonds)
    {
        if (InBattle || IsAmbushing)
        {
            Log.Warning("A battle runs already; no other was begun");
            yield break;
        }

        InBattle = true;
        Outcome = BattleOutcome.None;
        CurrentBattleIsQuestBattle = isQuestBattle;
        yield return Wait.For(Play(isQuestBattle, difficultyDiamonds));

        // However it ended, even by a fault: the table is free for the next one.
        if (Outcome == BattleOutcome.None)
            ClearCharHudAndStates();
        Formation.Reset();
        SendFriendsHome();
        EndBattle();
        BattleEvents.Current.PhaseChanged.Tell(static listener => listener());
        InBattle = false;
        Remark();
        if (Outcome != BattleOutcome.None)
            Session.OpenMenuSoon();
    }

    private IEnumerator<Wait> Play(bool isQuestBattle, int difficultyDiamonds)
    {
        ForgetLastBattle();
        var fight = Size(isQuestBattle, difficultyDiamonds);
        yield return Wait.For(SetUp(fight));
        if (IsOver)
            yield return Wait.For(AfterTurn(fight)); // the terrain felled them all; some have last words, or come back
        while (!IsOver && !PlayerWentElsewhere)
            yield return Wait.For(PlayTurn(fight));
        if (!PlayerWentElsewhere)
            yield return Wait.For(End(fight));
    }

    /// <summary>Of those who stood when the latest battle began, as a share. Of fights in a row the first counts: nobody rests between them.</summary>
    public float HealthAtStart { get; private set; } = 1;

    /// <summary>Who led the other side in the latest battle; empty when nobody did.</summary>
    public string LatestBoss { get; private set; } = "";

    private void ForgetLastBattle()
    {
        LatestBoss = Boss is { } boss ? WholeOf(boss).Name : "";
        var party = Party.Current.Players.Values;
        var standing = party.Where(static member => !member.IsDead).ToList();
        if (QuestBook.Current.CurrentQuest is not { IsAtStake: true, FightsWon: > 0 })
            HealthAtStart = standing.Sum(static member => member.HpTarget) / Math.Max(1f, standing.Sum(static member => member.MaxHP));
        ItemsDropped.Clear();
        _dropSources.Clear();
        KilledMonsters.Clear();
        MonsterDeathsDelayedForDialog.Clear();
        (_goldGained, _expGained, _questKills, _questItemDrops, ResolvingSummons) = (0, 0, 0, 0, 0);
        if (TableState.Current is { } master)
            (master.RunFromBattle, master.InBattleChat) = (false, false);
        ForgetWounds();
        foreach (var member in party)
            member.LevelUpNotice = false;
    }

    private static void ForgetWounds()
    {
        foreach (var member in Party.Current.Players.Values)
            member.HasDeathMark = false;
    }

    private IEnumerator<Wait> SetUp(Fight fight)
    {
        Formation.Table?.UpdateDepth(inBattle: true);
        Formation.UpdateDepths();
        if (fight.IsInAnotherWorld)
            BattleEvents.Current.WorldChanged.Tell(listener => listener(fight.IsVR ? "Background_Virtualreality" : "Background_Dragonvoid"));
        TakeBattleTalk(fight);
        PlayMusic(fight);

        Initiative.Reset();
        Initiative.AddCharacters(Party.Current.Players.Values);
        Initiative.AddCharacters(fight.Monsters);
        if (!Cheats.PlayersAlwaysGoFirst)
            RollInitiative();

        BattleEvents.Current.Begun.Tell(static listener => listener());
        yield return Wait.For(InitTerrainEffects(forceEnable: fight.IsInAnotherWorld));
        if (IBattleView.Current is { } view)
        {
            yield return Wait.EndOfFrame;
            BattleEvents.Current.PhaseChanged.Tell(static listener => listener());
            BattleEvents.Current.InitiativeRolled.Tell(listener => listener(Initiative));
            yield return Wait.For(view.InitHUDs());
            yield return Wait.For(GreetBoss());
            RemarkOnFoes(fight);
        }

        foreach (var character in Initiative.Characters.ToList())
            character.TriggerStartOfBattle();
        ConfuseMonsters();
        if (!IsOver)
            yield return Wait.For(FurnitureRoundStart());
        yield return Wait.For(FriendsRoundStart());
    }

    private static void PlayMusic(Fight fight) => MediaLibrary.PlayBattleMusic(
        fight.IsDragon ? BattleMusic.Dragon
        : fight.IsBoss ? BattleMusic.Boss
        : IsHard ? BattleMusic.Hard
        : BattleMusic.Easy);

    private static bool IsHard => BattleDifficulty.GetBattleDifficulty(clamped: true) > HardMusicDifficulty;

    private static void ConfuseMonsters()
    {
        var chance = Party.Current.GetStartOfBattleConfusionBoth();
        if (chance <= 0 || GameLibrary.Instance.FindCondition(Condition.ConditionType.Confusion) is not { } confusion)
            return;
        foreach (var monster in Formation.GetAllMonsters(includingDead: false))
        {
            if (Dice.Rules.Share() < chance)
                Condition.Create(monster, confusion, 1);
        }
    }

    private static IEnumerator<Wait> WaitWithTimeout(Func<bool> isDone, string what)
    {
        var end = Scene.Current.Clock.Game + TimeoutSeconds;
        yield return Wait.Until(() => isDone() || Scene.Current.Clock.Game >= end);
        if (!isDone())
            Log.Warning($"The battle goes on without {what}");
    }
}
