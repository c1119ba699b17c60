namespace FiveChairs.Game;

/// <summary>
/// What a party needs before anything else leads on. Whatever chooses the way for somebody who just presses on asks here: so he
/// comes to the next fight on his feet, and spends no gold unasked.
/// </summary>
public static class PartyCare
{
    // Of somebody's health; with less he rests first.
    private const float HurtShare = 1 / 3f;

    // The same before he sets out for anything: nobody who has just been helped up is fit for a fight.
    private const float UnfitShare = 0.6f;

    /// <summary>What the party has to be fit for: its quest, or the next one where that begins with a fight as soon as it is taken.</summary>
    public static Quest? QuestAhead => QuestBook.Current.CurrentQuest switch
    {
        null => NoticeBoard.Next is { HasFightAhead: true } next && next.OriginPlaceName == next.WherePlaceName ? next : null,
        { QuestState: QuestState.Started or QuestState.Failed } quest => quest,
        _ => null,
    };

    /// <summary>How the party can sleep here; null where it can't.</summary>
    public static MasterOffer? Bed => Journey.Current.CurrentPlace is not { } place || !(place.Elements.CanRest || (place.IsDungeon && CanCampInDungeon)) ? null
        : place.Elements.HaveInn ? MasterOffer.Inn : MasterOffer.Rest;

    /// <summary>Somebody is badly hurt, or worn out before a fight that comes for sure; and there is a bed. A camp may be attacked, but not before everybody has slept.</summary>
    public static bool IsBedUrgent => Bed is not null && (QuestAhead is { NeedsRest: true } || IsAnybodyBelow(HurtShare));

    /// <summary>The same for whoever looks what to do next: he comes to the fight with more than that.</summary>
    public static bool IsBedFirst => IsBedUrgent || (Bed is not null && IsAnybodyBelow(UnfitShare));

    /// <summary>Somebody is too hurt for what waits behind the next door, or with which a floor ends, or two are badly hurt; and there is no bed but outside. Whoever leaves the day's dungeon has lost it.</summary>
    public static bool IsWayOutFirst(bool beforeDanger) => Bed is null && Journey.Current.CurrentPlace is Dungeon and not DungeonDaily and var dungeon
        && IsAnybodyBelow(UnfitShare) && (beforeDanger || HowManyBelow(HurtShare) > 1 || BattleProspect.OutlookAt(dungeon.DangerAhead) == BattleOutlook.WillBeLost);

    /// <summary>The next fight is too much for so few, a chair is free, and enough gold is left after a friend took it.</summary>
    public static bool IsFriendFirst => Recruiting.IsAffordable && IsQuestRisky;

    /// <summary>Something of this comes before any fight that the party chooses.</summary>
    public static bool IsNeeded => IsBeaten || IsBedFirst || IsFriendFirst || Revival.IsWithinReach;

    /// <summary>Most lie on the floor: like that nobody wins anything.</summary>
    public static bool IsBeaten => Party.Current.PlayersAlive() * 2 < Party.Current.Players.Count;

    /// <summary>
    /// Nobody can be left behind: the party is beaten, or more may fall in the quest's next fight, or it goes where one follows the
    /// other, or it is about to be paid, and who lies on the floor learns nothing.
    /// </summary>
    public static bool IsEverybodyNeeded => IsBeaten || IsQuestRisky || QuestAhead is { QuestType: QuestType.Dungeon }
        || QuestBook.Current.CurrentQuest is { QuestState: QuestState.Completed, IsAtDeliveryPlace: true };

    /// <summary>Somebody lies on the floor whom the player hasn't left there, or can't.</summary>
    public static bool IsGraveFirst(PlayerCharacter member) => member.IsDead && (!member.IsLeftBehind || IsEverybodyNeeded);

    private static bool IsQuestRisky => QuestAhead is { } quest && BattleProspect.OutlookAt(quest.Danger ?? quest.DangerOfHunt) > BattleOutlook.NobodyFalls;

    private static bool IsAnybodyBelow(float share) => HowManyBelow(share) > 0;

    private static int HowManyBelow(float share) => Party.Current.Players.Values.Count(member => !member.IsDead && member.HpTarget < share * member.MaxHP);

    private static bool CanCampInDungeon => TimedGlobalBuffs.GetBuff(GlobalBuffType.DungeonCamping, ignoreTime: true) is not null
        || Party.Current.Players.Values.Any(static member => member.CanCampInDungeon);
}
