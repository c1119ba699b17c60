namespace FiveChairs.Game;

// The fights of a quest.
public sealed partial class Quest
{
    // Such a battle runs, from its warning to what comes of it.
    private bool _isFighting;
    private int? _fightsAhead; // behind the one that runs; none where winning it isn't the quest's aim
    private int _fightsBegun; // of its series, ever
    private readonly Variants _warnings = new();

    /// <summary>Monsters of a fight that belongs to the quest; a boss stands first.</summary>
    [Authored("battle"), Refers("monsters")]
    public List<string> BattleNames { get; set; } = [];

    /// <summary>One battle after the other.</summary>
    [Authored]
    public List<Battle> Waves { get; set; } = [];

    /// <summary>The fight begins as soon as the quest was explained, wherever the party is.</summary>
    [Authored("battleAtOnce")]
    public bool ForceBattleAfterInitialChat { get; set; }

    /// <summary>Losing is how the story goes on: nobody is beaten, and everybody gets up again.</summary>
    [Authored("cantWin")]
    public bool CantWinFight { get; set; }

    /// <summary>Talk for the moments when half and a quarter of the enemies' health is left.</summary>
    public List<Chat> ChatBattleHalfHP { get; set; } = [];

    public List<Chat> ChatBattleQuarterHP { get; set; } = [];

    /// <summary>None when the fight has no boss.</summary>
    public Character? BossMonster => BattleNames is [var first, ..]
        && GameLibrary.Instance.FindMonster(first) is { } boss && (boss.IsElite || boss is MonsterCharacter { IsEndBoss: true }) ? boss : null;

    /// <summary>A fight will begin by itself where the quest leads.</summary>
    public bool HasFightAhead => Kind.FightsOnArrival && QuestState is not (QuestState.Completed or QuestState.Delivered);

    /// <summary>After a defeat it begins when the party says so, not as soon as it arrives.</summary>
    public bool FightWaits => QuestState == QuestState.Failed;

    /// <summary>What to expect elsewhere.</summary>
    public string FightAhead => Texts.Current.Get(FightWaits ? "Quest_Battle_Waits" : "Quest_Battle_Ahead");

    /// <summary>Of several fights in a row. Whoever leaves the game among them goes on with the next one.</summary>
    public int FightsWon { get; set; }

    /// <summary>Whoever runs from the battle that is on, or loses it, has failed.</summary>
    public bool IsAtStake => _isFighting;

    /// <summary>The battle that is on is the one that can't be won, and not one that the party got into on its way there.</summary>
    public bool IsMeantToLose => CantWinFight && _fightsAhead is not null;

    /// <summary>Whoever wins this battle is warned of the next one at once.</summary>
    public bool HasMoreFights => _fightsAhead > 0;

    /// <summary>From the last one. Nobody fell then, so nobody says that somebody did.</summary>
    public bool HasRun { get; set; }

    /// <summary>A battle of the quest is won. Told before its rewards are seen, so that nobody has to win it twice.</summary>
    public void WinFight()
    {
        if (_fightsAhead == 0)
            Achieve();
        else if (_fightsAhead > 0)
            FightsWon++;
    }

    /// <summary>The party was beaten, or ran: a row of fights begins anew.</summary>
    public void LoseFight() => FightsWon = 0;

    /// <summary>A saved campaign was left in a row of fights. Nobody rests in between, not even so.</summary>
    internal void GoOnFighting()
    {
        if (FightsWon > 0 && IsUnderWay && Party.Current.PlayersAlive() > 0)
            Run(GoOn());
    }

    /// <summary>Whoever stands in the party's way at a place attacks.</summary>
    /// <returns>Whether there can be a fight now.</returns>
    internal bool StartBattle(string place)
    {
        // A beaten party can't be beaten again.
        if (_isFighting || Party.Current.PlayersAlive() == 0 || BattleManager.Instance is not { InBattle: false })
            return false;
        Run(QuestBattle(place));
        return true;
    }

    private IEnumerator<Wait> GoOn()
    {
        TableState.Current?.IsAvailable = false;
        yield return Wait.Seconds(GameManager.MenuDelaySeconds);
        yield return Wait.Until(static () => !ITable.IsPlaceChanging && IScreens.Current is not { IsAsking: true });
        if (!StartBattle(WherePlaceName))
            TableState.Current?.IsAvailable = true;
    }

    private IEnumerator<Wait> QuestBattle(string arrivingAt)
    {
        if (BattleManager.Instance is not { } battle)
            yield break;
        _isFighting = true;
        TableState.Current?.IsAvailable = false;
        var isHere = arrivingAt == WherePlaceName;
        var fights = Kind.FightsAt(this, arrivingAt);
        var outcome = fights is null ? BattleOutcome.None : BattleOutcome.Won; // where nobody stands in the way
        for (var number = FightsWon; number < fights?.Count && outcome == BattleOutcome.Won; number++)
        {
            var fight = fights[number];
            if (fight.Warning is { } warning)
                yield return Wait.For(Warn(warning, fights.Sum(static next => next.Monsters.Count), fight.Note));
            if (fight.Ambush is not { } difficulty)
            {
                _fightsAhead = isHere ? fights.Count - 1 - number : null;
                var isKnown = number < _fightsBegun;
                _fightsBegun = Math.Max(_fightsBegun, number + 1);
                yield return Wait.For(Fight(battle, fight, isKnown));
                outcome = battle.Outcome;
            }
            else if (Journey.Current.CurrentPlace?.GetMonsters().Count > 0)
            {
                yield return battle.Run(battle.RandomEncounter("", difficulty));
                outcome = battle.Outcome;
            }
        }

        var isMeant = outcome == BattleOutcome.Lost && IsMeantToLose;
        (_isFighting, _fightsAhead, FightsWon) = (false, null, 0);
        yield return Wait.Until(static () => !ITable.IsPlaceChanging);
        HasRun = outcome == BattleOutcome.Fled;
        if (isMeant)
        {
            RaiseAll();
            outcome = BattleOutcome.Won;
        }

        if (outcome is BattleOutcome.Lost or BattleOutcome.Fled)
            QuestState = QuestState.Failed;
        else if (outcome == BattleOutcome.Won && isHere)
            Achieve();
        RaiseFallen();
        TableState.Current?.IsAvailable = true;
        GameManager.Instance.OpenMenuSoon();
    }

    private IEnumerator<Wait> Fight(BattleManager battle, QuestFight fight, bool isKnown)
    {
        var formation = MonsterManager.Current;
        formation.Reset();
        foreach (var name in fight.Monsters)
        {
            if (GameLibrary.Instance.GetMonster(name) is { } monster)
                formation.AddMonster(monster);
        }

        formation.UpdateAllPositions(sort: true);
        var because = MeetConsequences();
        IScreens.Current?.Trigger(PanelStates.Background);
        (ChatBattleHalfHP, ChatBattleQuarterHP) = (Lines(fight.Script + "BattleHalfHP"), Lines(fight.Script + "BattleQuarterHP"));
        var greeting = Lines(fight.Script + "BattleStart");
        var threat = greeting.Find(static line => line.Speaker == Speaker.Monster); // its later lines answer somebody
        yield return Wait.For(battle.ShowBattleChat(isKnown ? InShort(greeting, threat) : [.. greeting, .. because]));
        yield return battle.Run(battle.BattleMode(isQuestBattle: true, 0));
        (ChatBattleHalfHP, ChatBattleQuarterHP) = ([], []);
    }

    private IEnumerator<Wait> Warn(string key, int monsters, string note)
    {
        if (IDialogs.Current is not { } dialogs)
            yield break;
        var message = Texts.Current.Get(_warnings.Next(key))
            .Replace("[X]", $"{monsters}", StringComparison.Ordinal)
            .Replace("[item]", WhatTranslated, StringComparison.Ordinal);
        if (note.Length > 0)
            message += $"\n[3D6F5C]{note}[-]";
        yield return Wait.For(dialogs.Tell(new(Texts.Current.Get("Quest_BeingAttacked_Title"), message)).Result);
    }

    private void Achieve()
    {
        if (QuestState != QuestState.Started)
            return;
        if (WherePlace == DeliveryPlace && FollowUpName.Length > 0)
            QuestCompleteAndDelivered();
        else
            QuestState = QuestState.Completed;
    }
}
