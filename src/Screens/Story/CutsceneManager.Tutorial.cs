/*
 * Runs the first fight as a fixed lesson instead of a free battle. TutorialFight asks whether the
 * player wants it, SetUpLesson lays down the order of turns, and the Learn methods then teach
 * poison and dice, attack, food and skill in that order before EndLesson clears the table.
 * PassTurn moves the battle's initiative on, and Blow and LearnFood rely on whoever has the turn
 * then, so a PassTurn added or left out shifts the rest of the lesson. EndScene closes both the
 * lesson and the skipped one.
 */
namespace FiveChairs.Screens;

// The first fight. Four removal men have come for the chairs, and explain everything; the script decides who hits whom, and how hard.
public sealed partial class CutsceneManager
{
    private const string Lesson = "Campaign01_Tutorial";
    private const int FirstBlow = 4;
    private const int LightBlow = 2;
    private const int LightBlows = 3;

    // Long enough to read what the die has to do with it.
    private const float DieLessonSeconds = 6;

    /// <summary>
    /// These are library keys from 1 to 4, so the spelling has to stay as it is there.
    /// </summary>
    private static IEnumerable<string> RemovalMen => Enumerable.Range(1, 4).Select(static i => $"DornelGanster{i}_Tutorial");

    private static Character? WithTurn => BattleManager.Instance?.ActiveCharacter;

    public IEnumerator<Wait> TutorialFight()
    {
        yield return Wait.Until(static () => ChatManager.Instance is not { IsInChat: true });
        _isPrelude = true;
        yield return Wait.For(Say(Lesson, 1, Speaker.Monster1, Speaker.Monster2, Speaker.Player));
        _isPrelude = false;
        var wantsToLearn = QuestBook.Current.IsLessonRepeated; // then that was said before
        if (wantsToLearn)
        {
            foreach (var member in Party.Current.Players.Values)
                member.FullHeal(); // until the lesson is over
        }
        else
        {
            var choice = ChatBalloonOption.Create(
                static () => [Texts.Current.Get($"{Lesson}_Option_1", Sheet), Texts.Current.Get($"{Lesson}_Option_2", Sheet)],
                DoNotUseForQuesting: true,
                fakeoptions: false,
                firstAnswer: GameManager.NewGamePlusRound > 0 ? 1 : 0); // veterans know
            // If the balloon goes away unanswered, Selection is still below 0. Only 0 means yes,
            // so that counts as a no.
            yield return Wait.Until(() => choice.Selection >= 0 || !choice.IsAlive());
            wantsToLearn = choice.Selection == 0;
            choice.Destroy();
        }

        // The lesson needs a battle and two players. A party of one is let off with the same words
        // as somebody who said no.
        if (!wantsToLearn || BattleManager.Instance is not { } battle || Party.Current.GetPlayersByInitiative() is not [var fastest, var second, ..])
        {
            yield return Wait.For(SayLine($"{Lesson}_Skip", Speaker.Master));
            yield return Wait.For(SayLine($"{Lesson}_Skip_Later", Speaker.Master));
            SkipTutorial();
            yield break;
        }

        // Some friends can't be poisoned, and would never see what that is.
        if (fastest.IsImmuneToCondition(Condition.ConditionType.Poison))
            (fastest, second) = (second, fastest);
        yield return Wait.For(SetUpLesson(battle, fastest, second));
        yield return Wait.For(LearnPoisonAndDice(fastest));
        yield return Wait.For(LearnAttack(fastest));
        yield return Wait.For(LearnFood(second));
        // The third man, the fourth and the first again. The healthiest friend is looked up anew
        // for each blow, which spreads the damage: 10, 9 and 5 health end as 6, 7 and 5.
        for (var i = 0; i < LightBlows; i++)
        {
            PassTurn();
            yield return Wait.For(Blow(Party.Current.GetPlayerWithHighestHP(), LightBlow, crit: false));
        }

        // Nothing is lent to somebody who has a skill to use. Otherwise it is the first active one
        // not learnt yet, or null if there is none.
        var canUseSkill = fastest.Skills.Exists(static skill => skill.IsActivable);
        var lent = canUseSkill ? null : fastest.Skills.Find(static skill => skill is { IsPassive: false, LearntLevel: 0 });
        yield return Wait.For(LearnSkill(fastest, lent));
        yield return Wait.For(EndLesson(hasLent: lent is not null));
    }

    private static IEnumerator<Wait> SetUpLesson(BattleManager battle, PlayerCharacter fastest, PlayerCharacter second)
    {
        MediaLibrary.PlayMusic("music-battle-easy");
        var formation = MonsterManager.Current;
        formation.Reset();
        foreach (var man in RemovalMen.Select(GameLibrary.Instance.GetMonster).OfType<Character>())
            formation.AddMonster(man);
        // A flight from an earlier battle must not count for this one.
        MasterManager.Instance?.RunFromBattle = false;
        formation.UpdateDepths();
        foreach (var member in Party.Current.Players.Values)
            member.HasDeathMark = false;
        var men = formation.PlacesInFillOrder.Select(static place => place.Monster).OfType<MonsterCharacter>().ToList();
        // With this floor, a man at 1 is one who should have fallen; EndLesson looks for him by
        // that number.
        men.ForEach(static man => man.LeastHealth = 1); // each has a line at the end
        battle.Initiative.Reset();
        // All four men have to be there. The lesson's calls of PassTurn fit this order: first man,
        // fastest, second man, second friend, third and fourth man, then round again to the first
        // man and the fastest, who now tries a skill.
        battle.Initiative.AddCharacters([men[0], fastest, men[1], second, men[2], men[3]]);
        ScreenHelper.Instance.Trigger(PanelStates.BattleMode);
        BattleEvents.Current.PhaseChanged.Tell(static listener => listener());
        formation.Table?.UpdateDepth(inBattle: true);
        formation.UpdateAllPositions(sort: false);
        yield return Wait.EndOfFrame;
        if (IBattleView.Current is { } view)
            yield return Wait.For(view.InitHUDs());
    }

    /// <summary>A critical hit poisons; the die shakes the poison off again.</summary>
    private IEnumerator<Wait> LearnPoisonAndDice(PlayerCharacter fastest)
    {
        PassTurn();
        MonsterManager.Current.SetMonsterGraphicsDarkening(true);
        yield return Wait.Seconds(0.4f);
        yield return Wait.For(SayInFight(Lesson, 4, Speaker.Monster1));
        yield return Wait.For(Blow(fastest, FirstBlow, crit: true));
        // If both friends are immune, changing them round didn't help, and the hint and its line
        // are left out.
        if (fastest.HasCondition(Condition.ConditionType.Poison))
        {
            var poison = Run(ButtonHints.Current.Poison());
            yield return Wait.For(SayInFight(Lesson, 5, Speaker.Monster2));
            // Stopping ends the routine, and Remove takes off what it has put up.
            poison.Stop();
            ButtonHints.Current.Remove();
        }

        PassTurn();
        var strip = Scene.Current.Root.FindBelow<FightStrip>();
        // Held before the roll and let go after the explanation, whether a die was shown or not.
        strip?.IsHeld = true;
        yield return Wait.For(fastest.TutorialTakeActionRolls(playerRollSuccess: true));
        if (strip is { IsShowingDie: true })
            yield return Wait.For(ExplainDie(strip));
        strip?.IsHeld = false;
        yield return Wait.Seconds(0.25f);
    }

    // It lies there until it was read.
    private IEnumerator<Wait> ExplainDie(FightStrip strip)
    {
        Run(ButtonHints.Current.Die(strip.Die));
        var devices = Devices.Current;
        // Counted from before the half second below, so the whole lesson lasts 6 seconds at most.
        // During that half second no press is looked at, so the click that brought the player here
        // can't close it at once. Real time keeps it apart from the game's clock.
        var end = Clock.Current.Real + DieLessonSeconds;
        yield return Wait.RealSeconds(0.5f);
        yield return Wait.Until(() => Clock.Current.Real >= end || devices.Pointer.Buttons.IsPressed(PointerButton.Left) || devices.Keys.WentDown.Count > 0);
        ButtonHints.Current.Remove();
    }

    private IEnumerator<Wait> LearnAttack(PlayerCharacter fastest)
    {
        yield return Wait.For(SayLine($"{Lesson}_6", Speaker.Player, fastest.SeatIndex));
        yield return Wait.For(SayInFight(Lesson, 7, Speaker.Monster1));
        yield return Wait.For(TakeTurn(fastest, ButtonHints.Current.Attack()));
        // The second man now has the turn, and LearnFood lets him strike.
        PassTurn();
        // If the attack hurt nobody, the second man speaks.
        yield return Wait.For(SayInFight(Lesson, 8, FirstMan(static man => man.HpTarget < man.MaxHP) ?? Speaker.Monster2)); // whom it hurt
        yield return Wait.Seconds(0.25f);
        yield return Wait.For(SayInFight(Lesson, 9, Speaker.Monster2));
    }

    private static Speaker? FirstMan(Predicate<MonsterCharacter> isMeant)
    {
        // Empty places count too: a man in the place with index 2 is Monster1 + 2, so Monster3.
        // This needs the speakers' values to follow one another. Nobody found gives -1, and so
        // null.
        var place = MonsterManager.Current.PlacesInFillOrder.ToList().FindIndex(place => place.Monster is { } man && isMeant(man));
        return place < 0 ? null : Speaker.Monster1 + place;
    }

    private IEnumerator<Wait> LearnFood(PlayerCharacter second)
    {
        // Null if there is nobody; then Blow does nothing and the line goes to chair -1, which is
        // anybody.
        var loudest = Party.Current.GetPlayersByThreat().FirstOrDefault();
        // The one blow of the lesson whose damage isn't fixed by the script.
        if (WithTurn is MonsterCharacter man)
            yield return Wait.For(Blow(loudest, man.GetRandomAttackValue(), crit: false));
        PassTurn();
        // SayLine doesn't touch this flag, so it is set by hand around both lines.
        MasterManager.Instance?.InBattleChat = true;
        yield return Wait.For(SayLine($"{Lesson}_10", Speaker.Player, loudest?.SeatIndex ?? -1));
        yield return Wait.For(Say(Lesson, 11, Speaker.Monster2));
        MasterManager.Instance?.InBattleChat = false;
        // Given before the turn, so that there is something to eat when the hint asks for it.
        if (GameLibrary.Instance.GetItem("Carrot", doNotReturnPlaceHolder: false) is { } carrot)
        {
            Bag.Current.AddItemToInventory(carrot, 1);
            StatsCenter.PartyGainedItem(carrot, "tutorial", 1);
        }

        yield return Wait.For(second.TutorialTakeActionRolls(playerRollSuccess: true));
        yield return Wait.For(TakeTurn(second, ButtonHints.Current.Consumable()));
    }

    /// <param name="lent">Beginners have no skill yet: the master lends them their first.</param>
    private IEnumerator<Wait> LearnSkill(PlayerCharacter fastest, Skill? lent)
    {
        PassTurn();
        // Lent for this one turn. Only a skill at level 0 is ever chosen, so setting 0 afterwards
        // gives back what it had.
        lent?.LearntLevel = 1;
        yield return Wait.For(fastest.TutorialTakeActionRolls(playerRollSuccess: true));
        yield return Wait.For(TakeTurn(fastest, ButtonHints.Current.Skill()));
        lent?.LearntLevel = 0;
    }

    /// <summary>Everybody has another rule for what happens next. So nobody is there.</summary>
    private IEnumerator<Wait> EndLesson(bool hasLent)
    {
        // PassTurn would bring up the next fighter, but here the last turn just ends.
        if (WithTurn is { } last)
            BattleEvents.Current.TurnEnded.Tell(listener => listener(last));
        // Whoever was hit harder than he can bear tells why he still stands.
        if (FirstMan(static man => man.HpTarget <= 1) is { } beaten)
        {
            MasterManager.Instance?.InBattleChat = true;
            yield return Wait.For(SayLine($"{Lesson}_Standing", beaten));
            MasterManager.Instance?.InBattleChat = false;
        }

        yield return Wait.For(SayInFight(Lesson, 12, Speaker.Monster1, Speaker.Monster2, Speaker.Monster3, Speaker.Monster4));
        // Looked up once, for the clash itself and for its description below. Without it the men
        // still go, but no description opens.
        var clash = FindClash();
        yield return Wait.For(ClashAway(clash, 0.5f));
        yield return Wait.Seconds(0.75f);
        yield return Wait.For(Say(Lesson, 16, Speaker.Master));
        if (hasLent)
            yield return Wait.For(SayLine($"{Lesson}_Lent", Speaker.Master));
        if (clash is not null && HUD.Instance?.TerrainEffectHud is { } signs)
        {
            signs.ShowDescription(clash.EffectName, clash.EffectDescription);
            yield return Wait.Seconds(0.25f);
            // The player closes the description; the short wait before gives it time to open.
            yield return Wait.Until(() => !signs.IsDescriptionOpen);
        }

        BattleManager.Instance?.EndStoryBattle();
        ScreenHelper.Current?.Trigger(PanelStates.Background);
        SceneSubPanels.Instance?.HasRoomForMaster = true; // he has the next word
        yield return Wait.For(Say(Lesson, 17, Speaker.Player));
        StatsCenter.StartProcess("tutorial_completed");
        // SkipTutorial sets just the first of these two.
        SaveManager.Instance.TutorialShown = SaveManager.Instance.HasShownTutorial = true;
        EndScene();
    }

    private static void SkipTutorial()
    {
        SaveManager.Instance.TutorialShown = true;
        StatsCenter.StartProcess("tutorial_skipped");
        EndScene();
    }

    // Whoever had it again goes on as if nothing had happened.
    private static void EndScene()
    {
        // A first lesson is a quest and is delivered like one. A repeated one must not be
        // completed again, so the state from before is restored and the quest is dropped.
        if (!QuestBook.Current.IsLessonRepeated)
        {
            Deliver();
            return;
        }

        // Taken before the scene is stopped, so that restoring doesn't depend on what stopping
        // does to the field.
        var before = Instance?._before;
        Session.StopCutScene();
        before?.Restore();
        QuestBook.Current.CurrentQuest = null;
        ScreenHelper.Current?.Trigger(PanelStates.DungeonMasterMenu);
    }

    private static void PassTurn()
    {
        // The old fighter is told off before NextTurn, since WithTurn means somebody else
        // afterwards. The start of the new turn isn't told here; for the men, Blow does it.
        if (WithTurn is { } last)
            BattleEvents.Current.TurnEnded.Tell(listener => listener(last));
        BattleManager.Instance?.Initiative.NextTurn();
        BattleEvents.Current.FightersChanged.Tell(static listener => listener());
    }

    private static IEnumerator<Wait> Blow(Character? victim, int damage, bool crit)
    {
        // Works only in a man's turn, so PassTurn has to come first. In a friend's turn, or
        // without a victim, nothing happens and no turn is announced.
        if (WithTurn is not MonsterCharacter man || victim is null)
            yield break;
        BattleEvents.Current.TurnStarted.Tell(listener => listener(man));
        yield return Wait.For(man.TutorialActionAttack(victim, damage, crit));
    }

    /// <summary>The player does something; the note about it comes off as soon as it is done.</summary>
    private IEnumerator<Wait> TakeTurn(PlayerCharacter member, IEnumerator<Wait> hint)
    {
        // The hint runs beside the action, because it has to be in sight while the player decides.
        var note = Run(hint);
        yield return Wait.For(member.TutorialTakeAction());
        note.Stop();
        ButtonHints.Current.Remove();
    }
}
