namespace FiveChairs.Game;

// The fights of a quest.
public sealed partial class Quest
{
    private const float EscortDifficulty = 0.6f;

    // Such a battle runs, from its warning to what comes of it.
    private bool _isFighting;
    private bool _isLastFight;
    private int _fightsBegun; // of its series, ever
    private int _lastWarning;

    /// <summary>Monsters of a fight that belongs to the quest; a boss stands first.</summary>
    [Authored("battle"), Refers("monsters")]
    public List<string> BattleNames { get; set; } = [];

    /// <summary>One battle after the other.</summary>
    [Authored]
    public List<Battle> Waves { get; set; } = [];

    /// <summary>How long a quest of several battles lasts.</summary>
    public string FightsInARow => Texts.Current.Get("Quest_Waves_Total", Texts.DefaultSheet, Waves.Count);

    /// <summary>The fight begins as soon as the quest was explained, wherever the party is.</summary>
    [Authored("battleAtOnce")]
    public bool ForceBattleAfterInitialChat { get; set; }

    /// <summary>Losing is how the story goes on.</summary>
    [Authored("cantWin")]
    public bool CantWinFight { get; set; }

    /// <summary>Talk for the moments when half and a quarter of the enemies' health is left.</summary>
    public List<Chat> ChatBattleHalfHP { get; set; } = [];

    public List<Chat> ChatBattleQuarterHP { get; set; } = [];

    /// <summary>None when the fight has no boss.</summary>
    public Character? BossMonster => BattleNames is [var first, ..]
        && GameLibrary.Instance.FindMonster(first) is { } boss && (boss.IsElite || boss is MonsterCharacter { IsEndBoss: true }) ? boss : null;

    /// <summary>A battle of the quest is won. Told before its rewards are seen, so that nobody has to win it twice.</summary>
    public void WinFight()
    {
        if (_isLastFight)
            Achieve();
    }

    private bool StartBattle(string place)
    {
        // A beaten party can't be beaten again.
        if (_isFighting || GameManager.Instance.PlayersAlive() == 0 || BattleManager.Instance is not { InBattle: false })
            return false;
        Run(QuestBattle(place));
        return true;
    }

    private IEnumerator<Wait> QuestBattle(string arrivingAt)
    {
        if (BattleManager.Instance is not { } battle)
            yield break;
        _isFighting = true;
        TableState.Current?.IsAvailable = false;
        var isHere = arrivingAt == WherePlaceName;
        var groups = QuestType switch
        {
            QuestType.Rescue when isHere => Captors(arrivingAt),
            QuestType.Battle => [BattleNames],
            QuestType.Waves => Waves.ConvertAll(static wave => wave.Monsters),
            _ => [],
        };
        var outcome = BattleOutcome.Won; // where nobody stands in the way
        if (QuestType is QuestType.Escort or QuestType.Deliver)
        {
            yield return Wait.For(Warn("Quest_BeingAttacked_Escort", 0));
            if (GameManager.Instance.CurrentPlace?.GetMonsters().Count > 0)
            {
                yield return battle.Run(battle.RandomEncounter("", EscortDifficulty));
                outcome = battle.Outcome;
            }
        }

        for (var wave = 0; wave < groups.Count && outcome == BattleOutcome.Won; wave++)
        {
            // Talk before the last fight gave his menu free; it must not open between this one and its monsters.
            TableState.Current?.IsAvailable = false;
            if (QuestType != QuestType.Rescue || wave == 0)
                yield return Wait.For(Warn(QuestType == QuestType.Rescue ? "Quest_BeingAttacked_Rescue" : Warning(), groups.Count, WhichFight(wave)));
            _isLastFight = isHere && wave == groups.Count - 1;
            var isKnown = wave < _fightsBegun;
            _fightsBegun = Math.Max(_fightsBegun, wave + 1);
            yield return Wait.For(Fight(battle, groups[wave], QuestType == QuestType.Waves ? $"Wave{wave + 1}_" : "", isKnown));
            outcome = battle.Outcome;
        }

        (_isFighting, _isLastFight) = (false, false);
        yield return Wait.Until(static () => !ITable.IsPlaceChanging);
        if (outcome is BattleOutcome.Lost or BattleOutcome.Fled)
            QuestState = QuestState.Failed;
        else if (outcome == BattleOutcome.Won && isHere)
            Achieve();
        TableState.Current?.IsAvailable = true;
        GameManager.Instance.OpenMenuSoon();
    }

    // Each kind that lives there, the strong ones alone.
    private static List<List<string>> Captors(string place) => (GameLibrary.Instance.GetPlace(place, false)?.GetMonsters() ?? [])
        .ConvertAll(static monster => Enumerable.Repeat(monster.Name, monster.IsElite || monster is MonsterCharacter { IsEndBoss: true } ? 1 : Dice.Rules.Next(2, 4)).ToList());

    private IEnumerator<Wait> Fight(BattleManager battle, List<string> monsters, string talk, bool isKnown)
    {
        var formation = GameManager.Instance.MonsterManager;
        formation.Reset();
        foreach (var name in monsters)
        {
            if (GameLibrary.Instance.GetMonster(name) is { } monster)
                formation.AddMonster(monster);
        }

        formation.UpdateAllPositions(sort: true);
        IScreens.Current?.Trigger(PanelStates.Background);
        (ChatBattleHalfHP, ChatBattleQuarterHP) = (Lines(talk + "BattleHalfHP"), Lines(talk + "BattleQuarterHP"));
        var greeting = Lines(talk + "BattleStart");
        yield return Wait.For(battle.ShowBattleChat(isKnown ? InShort(greeting) : greeting));
        yield return battle.Run(battle.BattleMode(true, 0));
        (ChatBattleHalfHP, ChatBattleQuarterHP) = ([], []);
    }

    // Before the first one, what lies ahead.
    private string WhichFight(int wave) => QuestType != QuestType.Waves ? ""
        : wave == 0 ? FightsInARow
        : Texts.Current.Get("Quest_Waves_Fight", Texts.DefaultSheet, wave + 1, Waves.Count);

    // Never the same one twice in a row.
    private string Warning()
    {
        const string key = "Quest_BeingAttacked";
        var others = 1;
        while (Texts.Current.Has($"{key}_{others + 1}"))
            others++;
        var next = Dice.Looks.Next(1, _lastWarning == 0 ? others + 1 : others);
        _lastWarning = next >= _lastWarning && _lastWarning > 0 ? next + 1 : next;
        return _lastWarning > 1 ? $"{key}_{_lastWarning}" : key;
    }

    private IEnumerator<Wait> Warn(string key, int count, string note = "")
    {
        if (IDialogs.Current is not { } dialogs)
            yield break;
        var message = Texts.Current.Get(key).Replace("[X]", $"{count}", StringComparison.Ordinal).Replace("[item]", WhatTranslated, StringComparison.Ordinal)
            + (note.Length > 0 ? $"\n[3D6F5C]{note}[-]" : "");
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
