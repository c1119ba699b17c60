namespace FiveChairs.Game;

/// <summary>
/// What a party needs before anything else leads on. Whatever chooses the way for somebody who just presses on asks here: so he
/// comes to the next fight on his feet, and spends no gold unasked.
/// </summary>
public static class PartyCare
{
    // Of somebody's health; with less he rests first.
    private const float HurtShare = 1 / 3f;

    /// <summary>How the party can sleep here; null where it can't.</summary>
    public static MasterOffer? Bed => Journey.Current.CurrentPlace is not { } place || !(place.Elements.CanRest || (place.IsDungeon && CanCampInDungeon)) ? null
        : place.Elements.HaveInn ? MasterOffer.Inn : MasterOffer.Rest;

    /// <summary>Somebody is badly hurt, or a fight comes for sure and somebody isn't fit for it; and there is a bed. A camp may be attacked, but not before everybody has slept.</summary>
    public static bool IsBedFirst => Bed is not null && (QuestBook.Current.CurrentQuest is { NeedsRest: true }
        || Party.Current.Players.Values.Any(static member => !member.IsDead && member.HpTarget < HurtShare * member.MaxHP));

    /// <summary>Somebody lies on the floor whom the player hasn't left there. Where nobody stands there is no leaving.</summary>
    public static bool IsGraveFirst(PlayerCharacter member) => member.IsDead && (!member.IsLeftBehind || Party.Current.PlayersAlive() == 0);

    private static bool CanCampInDungeon => TimedGlobalBuffs.GetBuff(GlobalBuffType.DungeonCamping, ignoreTime: true) is not null
        || Party.Current.Players.Values.Any(static member => member.CanCampInDungeon);
}
