namespace FiveChairs.Game;

// What a story puts into a battle: talk between the turns, changes of shape, and the opening fight.
public sealed partial class BattleManager
{
    private const float ChatStepSeconds = 0.1f;

    // The share of its health that is missing when it changes shape the second time, and once more each time after: else it would be fresh for ever.
    private const float CostumeWear = 0.2f;

    private List<Chat> _halfHealthTalk = [];
    private List<Chat> _quarterHealthTalk = [];
    private bool _hasHalfHealthTalk; // also once it was said
    private bool _inChat;

    /// <summary>Whether talk that is still to come has a line for this monster; -1 for a line that is nobody's.</summary>
    public bool CurrentBattleHasUnseenDialog(int index) => HasLine(_halfHealthTalk, index) || HasLine(_quarterHealthTalk, index);

    /// <summary>Whether no more than this share of the enemies' health is left.</summary>
    public static bool ShouldShowBattleChat(float chatTriggerPercentage, float monsterMaxHP) =>
        Formation.GetAllMonsters(includingDead: false).Sum(static monster => monster.HpTarget) / monsterMaxHP <= chatTriggerPercentage;

    /// <summary>Says lines of the story while the battle waits.</summary>
    public IEnumerator<Wait> ShowBattleChat(IReadOnlyList<Chat> chat)
    {
        if (ITalk.Current is not { } talk || chat.Count == 0)
            yield break;
        BattleEvents.Current.TalkBegan.Tell(static listener => listener());
        TableState.Current?.InBattleChat = true;
        _inChat = true;
        talk.AddChat(chat, () => _inChat = false);
        while (_inChat)
            yield return Wait.Seconds(ChatStepSeconds);
        TableState.Current?.InBattleChat = false;
    }

    /// <summary>Puts another monster into the place, and the turn, of this one.</summary>
    public IEnumerator<Wait> ShapeChange(MonsterCharacter target, Character newMonster)
    {
        if (!Formation.CanReplace(target, newMonster))
            yield break;
        var slot = target.SeatIndex;
        yield return Wait.For(target.Blink());
        Formation.RemoveMonster(slot, updateFillOrder: true);
        Formation.UpdateAllPositions(sort: false);
        yield return Wait.EndOfFrame;
        if (Formation.AddMonsterShapeChangeBattle(newMonster, slot) is { } changed)
        {
            var worn = CostumeWear * target.ShapesWorn;
            changed.ShapesWorn = target.ShapesWorn + 1;
            changed.SetHealth(Math.Max(1, (int)((1 - worn) * changed.MaxHP)), instant: false);
            Initiative.ReplaceCharacter(changed);
        }

        BattleEvents.Current.FormationChanged.Tell(static listener => listener());
        yield return Wait.EndOfFrame;
    }

    /// <summary>The fight of the opening scene: the monsters begin, and nothing comes of it.</summary>
    public IEnumerator<Wait> IntroBattle()
    {
        TableState.Current?.RunFromBattle = false;
        ForgetWounds();
        (_halfHealthTalk, _quarterHealthTalk, _hasHalfHealthTalk) = ([], [], false);
        MediaLibrary.PlayMusic("music-battle-boss");
        Initiative.Reset();
        Initiative.AddCharacters(Formation.GetAllMonsters(includingDead: false));
        Initiative.AddCharacters(Party.Current.Players.Values);
        Formation.UpdateDepths();
        BattleEvents.Current.Begun.Tell(static listener => listener());
        BattleEvents.Current.PhaseChanged.Tell(static listener => listener());
        yield return Wait.For(InitTerrainEffects(forceEnable: false));
        yield return Wait.EndOfFrame;
        if (IBattleView.Current is { } view)
            yield return Wait.For(view.InitHUDs());

        while (!IsOver)
        {
            if (TableState.Current is { IsInBattleMode: false })
                yield break;
            Initiative.NextTurn();
            if (Initiative.RoundOver)
                yield return Wait.For(ApplyAllTerrainEffects());
            yield return Wait.Seconds(DelayManager.Instance.CharacterPreActionDelay);
            yield return Wait.For(PlayActiveCharacter());
            Formation.ResizeColliders();
            yield return Wait.Seconds(DelayManager.Instance.CharacterPostActionDelay);
        }

        BattleEvents.Current.Closed.Tell(static listener => listener());
        foreach (var member in Party.Current.Players.Values)
        {
            member.ClearSummonedMinions();
            if (!member.HasDeathMark)
                continue;
            member.HasDeathMark = false;
            member.Die();
        }
    }

    private void TakeBattleTalk(Fight fight)
    {
        var quest = fight.IsQuestBattle ? fight.Quest : null;
        (_halfHealthTalk, _quarterHealthTalk) = (quest?.ChatBattleHalfHP ?? [], quest?.ChatBattleQuarterHP ?? []);
        _hasHalfHealthTalk = _halfHealthTalk.Count > 0;
    }

    /// <summary>Talk that is due, and after it the end of those who waited for their line.</summary>
    private IEnumerator<Wait> TalkBetweenTurns(Fight fight)
    {
        if (IsDue(_halfHealthTalk, 0.5f, fight))
        {
            yield return Wait.For(ShowBattleChat(_halfHealthTalk));
            _halfHealthTalk = [];
        }

        if (IsDue(_quarterHealthTalk, 0.25f, fight))
        {
            yield return Wait.For(ShowBattleChat(_quarterHealthTalk));
            _quarterHealthTalk = [];
        }

        if (MonsterDeathsDelayedForDialog is not [var first, .. var others])
            yield break;
        foreach (var monster in others)
            monster.Run(monster.Blink());
        yield return Wait.For(first.Blink());
        MonsterDeathsDelayedForDialog.Clear();
    }

    private bool IsDue(List<Chat> talk, float share, Fight fight) => talk.Count > 0
        && (ShouldShowBattleChat(share, fight.MonsterMaxHP) || MonsterDeathsDelayedForDialog.Exists(monster => HasLine(talk, monster.ChatIndex)));

    private static bool HasLine(List<Chat> talk, int index) => talk.Exists(line => line.Index == index);
}
