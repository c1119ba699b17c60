/*
 * Plays an encounter as a routine. Tell loops over QuestState, and while that is OnGoing, Go takes
 * the current step through its own EncounterState. Both states and SubIndex outlive the routine,
 * so UpdateQuestState can start a new one that takes up the same point. The quest book must hold
 * this encounter as the current one before Startup, or Tell ends at once. FailFight only sets a
 * state, which the loop reads on its next pass.
 */
namespace FiveChairs.Game;

// An encounter from its first words to its last. It can be left between two steps, and goes on from there.
public sealed partial class SecretEncounter
{
    private const string Sheet = "SecretEncounters";
    private const string RewardSource = "secret_encounter";

    /// <summary>
    /// Null until the first start; kept after its end so that IsUnderWay can tell whether a new one
    /// may begin.
    /// </summary>
    private Routine? _story;
    /// <summary>
    /// Replaced by each Say, with null where the script has no lines.
    /// </summary>
    private Chat? _lastLine;

    /// <summary>What the table calls it once it is over.</summary>
    public string Title => Texts.Current.Get(Name + "_Title", Sheet);

    /// <summary>
    /// Runs from Started over OnGoing and Completed to Delivered. Failed leads back to Started if
    /// the step can be tried again, and otherwise ends the encounter.
    /// </summary>
    public SecretEncounterState QuestState { get; set; }

    /// <summary>What there was to say at its beginning was said.</summary>
    public bool InitialChatOver { get; set; }

    /// <summary>A lost fight fails only its step, not the whole encounter.</summary>
    [Authored("canFail")]
    public bool CanFail { get; set; }

    /// <summary>It befalls the party.</summary>
    public void Startup()
    {
        if (Place.Length > 0)
            Journey.Current.ChangePlace(Place);
        // Has to be set before the routine starts, since Tell ends at once in a state that it has
        // no case for.
        QuestState = SecretEncounterState.Started;
        IScreens.Current?.Trigger(PanelStates.Background);
        UpdateQuestState();
    }

    /// <summary>It goes on by itself. Else the party has left it, and the game master's menu leads back.</summary>
    public bool IsUnderWay => _story is { IsDone: false };

    /// <summary>Goes on, unless it does already.</summary>
    public void UpdateQuestState()
    {
        // Two routines at once would play the same step twice and both move SubIndex on.
        if (!IsUnderWay)
            _story = Run(Tell());
    }

    /// <summary>The party lost the fight of this step, or ran from it.</summary>
    public void FailFight()
    {
        // With CanFail, Go tells of the failure, punishes and goes on. Without it, or with no step
        // left, Tell's Failed case decides.
        if (CanFail && CurrentSubEncounter is { } step)
            step.EncounterState = SubEncounterState.Failed;
        else
            QuestState = SecretEncounterState.Failed;
    }

    /// <summary>
    /// Each pass handles one state. If Perform leaves Success, a single step takes four passes:
    /// Started, Ongoing, Success, Done. Then SubIndex is 1, no step is found, and the encounter is
    /// Completed.
    /// </summary>
    private IEnumerator<Wait> Tell()
    {
        while (IsCurrent)
        {
            switch (QuestState)
            {
                case SecretEncounterState.Started:
                    // Still true when a failed step sends the encounter back to Started, so the
                    // opening isn't told again.
                    if (!InitialChatOver)
                        yield return Wait.For(Say("Initial"));
                    InitialChatOver = true;
                    QuestState = SecretEncounterState.OnGoing;
                    break;
                case SecretEncounterState.OnGoing when CurrentSubEncounter is { } step:
                    if (Party.Current.PlayersAlive() == 0)
                        yield break; // somebody has to be raised first
                    // Read before Go, which itself turns Started into Ongoing. Without it, the
                    // pass that only introduces a step would look like one that the player left,
                    // and the story would stop before Perform.
                    var wasPlaying = step.EncounterState == SubEncounterState.Ongoing;
                    // Scripts count from 1: the step at SubIndex 0 reads "Ongoing_1", after the
                    // encounter's name.
                    yield return Wait.For(Go(step, $"Ongoing_{SubIndex + 1}"));
                    // QuestState is checked too, because FailFight can fail the whole encounter
                    // and leave the step Ongoing; the loop must then go on to Failed.
                    if (wasPlaying && step.EncounterState == SubEncounterState.Ongoing && QuestState == SecretEncounterState.OnGoing)
                        yield break; // the player went elsewhere; the game master's menu leads back
                    break;
                // Reached only when SubIndex is past the last step, as the guarded case above
                // comes first.
                case SecretEncounterState.OnGoing:
                    QuestState = SecretEncounterState.Completed;
                    break;
                case SecretEncounterState.Completed:
                    yield return Wait.For(Say("Middle"));
                    QuestState = SecretEncounterState.Delivered;
                    break;
                case SecretEncounterState.Delivered:
                    yield return Wait.For(Say("End"));
                    QuestCompleteAndDelivered();
                    break;
                case SecretEncounterState.Failed:
                    yield return Wait.For(Say("Failed"));
                    // SubIndex stays, so only the failed step is played again, from its
                    // introduction; steps already done are not.
                    if (CurrentSubEncounter is { CanTryAgain: true } failed)
                    {
                        (failed.EncounterState, QuestState) = (SubEncounterState.Started, SecretEncounterState.Started);
                        break;
                    }

                    QuestBook.Current.EndSecretEncounter(); // it may come again
                    IScreens.Current?.Trigger(PanelStates.DungeonMasterMenu);
                    yield break;
                default:
                    yield break;
            }
        }
    }

    /// <summary>
    /// Handles one state of the step and returns to Tell. Each state changes only after its words
    /// are over, so whoever leaves amid them hears them again.
    /// </summary>
    private IEnumerator<Wait> Go(SubSecretEncounter step, string script)
    {
        switch (step.EncounterState)
        {
            case SubEncounterState.Started:
                yield return Wait.For(Say(script));
                step.EncounterState = SubEncounterState.Ongoing;
                break;
            case SubEncounterState.Ongoing:
                yield return Wait.For(Perform(step, script));
                break;
            case SubEncounterState.Success:
                yield return Wait.For(Say($"{script}_Success"));
                step.EncounterState = SubEncounterState.Done; // first: nobody gets a reward twice
                yield return Wait.For(GiveReward(step));
                break;
            case SubEncounterState.Failed:
                yield return Wait.For(Say($"{script}_Failed"));
                // With CanTryAgain the step comes round again, and each further failure costs the
                // penalty once more.
                step.EncounterState = step.CanTryAgain ? SubEncounterState.Started : SubEncounterState.Done;
                Punish(step);
                break;
            default:
                // Done: the next pass finds the following step, or none after the last.
                SubIndex++;
                break;
        }
    }

    private static void Punish(SubSecretEncounter step)
    {
        switch (step.Penalty)
        {
            case Penalty.Damage:
                Party.Current.GetAlivePlayers().ForEach(member => member.TakeDamage(step.Amount, armorPiercing: false, dmgSkill: null));
                break;
            case Penalty.DamageMP:
                Party.Current.GetAlivePlayers().ForEach(member => member.DamageMP(step.Amount));
                break;
            // The statistics count the gold only if SpendGold returns true; otherwise no case
            // matches.
            case Penalty.LoseGold when Purse.Current.SpendGold(step.Amount):
                StatsCenter.PartyUsedGold(new(step.Amount, RewardSource, step.SecretEncounterType.ToString(), 1));
                break;
        }
    }

    /// <summary>
    /// Pays one kind of prize: experience, else gold, else an item. "[XP] 50" gives PrizeExperience
    /// 50 and never reaches the search for an item.
    /// </summary>
    private IEnumerator<Wait> GiveReward(SubSecretEncounter step)
    {
        if (step.PrizeExperience is > 0 and var experience)
        {
            // Rounded down: 50 experience with a GroupExperience of 0.25 gives 12 more, so 62 are
            // handed out.
            var forGroup = (int)MathF.Floor(GoodieManager.GroupExperience * experience);
            var learnt = Party.Current.Learn(experience + forGroup); // which the room improves once more
            Party.Current.DistributeExp(experience + forGroup);
            yield return Wait.For(Show(new(VictoryType.Battle, VictoryJingle.Quest)
            {
                Experience = learnt.All,
                ExperienceBonuses = [new("Victory_PartyGroupBonus", forGroup + learnt.ForRoom)],
            }));
        }
        else if (step.PrizeGold is > 0 and var found)
        {
            // Halves go to the even number: 50 at a GoldPct of 1.25 is 62.5 and becomes 62. The
            // characters' bonus is reckoned from this rounded sum.
            var gold = (int)MathF.Round(found * Helper.GoldPct);
            Helper.CalculateCharacterGoldBonuses(gold, out var bonus);
            Purse.Current.GainGold(gold + bonus);
            StatsCenter.PartyGainedGold(new(gold + bonus, RewardSource, step.SecretEncounterType.ToString(), 1));
            yield return Wait.For(Show(new(VictoryType.Treasure, VictoryJingle.Quest)
            {
                Gold = gold + bonus,
                GoldBonuses = [new("Victory_GoldItemBonus", bonus)],
            }));
        }
        else if (step.PrizeThing is { } item)
        {
            // Given before the dialog, so the item is in the bag even where no dialog can be
            // shown.
            Give(item);
            if (IDialogs.Current is not { } dialogs)
                yield break;
            var news = Texts.Current.Language.Sentences(Texts.Current.Get("TravelResult_FoundItem_DialogMsg"), item.ItemName(1));
            // Trim removes the line break when there is no notice about the stash.
            var message = $"{news}\n{Bag.Current.NoticeOfStash([item])}".Trim();
            yield return Wait.For(dialogs.Tell(new(Texts.Current.Get("TravelResult_FoundItem"), message) { Picture = item.SpriteName }).Result);
        }
    }

    // All at once: whoever leaves during the celebration has it all.
    private void QuestCompleteAndDelivered()
    {
        var session = GameManager.Instance;
        QuestBook.Current.AddSecretEncounterCompleted(Name);
        var prize = GameLibrary.Instance.FindItem(PrizeItemName);
        if (prize is not null)
            Give(prize);
        QuestBook.Current.EndSecretEncounter(); // first: the game master's menu is to offer what it did before
        // Run by the session, because this encounter's own CanRun holds only while it is the
        // current one.
        session.Run(Celebrate(prize));
    }

    // What its steps brought has been told.
    private IEnumerator<Wait> Celebrate(Item? gift)
    {
        var victory = new Victory(VictoryType.SecretEncounter, VictoryJingle.Quest);
        yield return Wait.For(Show(gift is null ? victory with { Note = Title } : victory with { Items = [gift] }));
        Journey.Current.PlayMusicFromPlace(forceStart: true);
        IScreens.Current?.Trigger(PanelStates.DungeonMasterMenu);
    }

    private static void Give(Item item)
    {
        Bag.Current.AddItemToInventory(item, 1, ignoreNotice: true); // it is shown first
        StatsCenter.PartyGainedNewItem(item, 1);
        StatsCenter.PartyGainedItem(item, RewardSource, 1);
    }

    /// <summary>
    /// Callers book the reward first, so without a victory screen only the display is skipped.
    /// </summary>
    private static IEnumerator<Wait> Show(Victory victory)
    {
        if (IVictoryScreen.Current is { } screen)
            yield return Wait.For(screen.ShowAsync(victory));
    }

    /// <summary>
    /// Where the script has no lines, or there is no table to talk at, it ends without waiting and
    /// the story goes on.
    /// </summary>
    private IEnumerator<Wait> Say(string script)
    {
        var lines = Script.Read($"{Name}_{script}", Sheet);
        _lastLine = lines.LastOrDefault();
        if (lines.Count > 0 && ITalk.Current is { } table)
            yield return Wait.For(table.AddChat(lines));
    }
}
