namespace FiveChairs.Game.Tests;

public sealed partial class TestGame
{
    /// <summary>Takes a party of five down into a dungeon of the real game. Nobody fights there, and talk takes no time.</summary>
    public Dungeon EnterDungeon(string place = "Place_Sewer", int level = 5, bool isSaved = true)
    {
        if (isSaved)
            AddSaves().CreateNewSave(0);
        UseContent();
        Scene.Root.Add(new ControllerSelector());
        Scene.Root.Add(new InputManager());
        Battle.Destroy();
        Frame();
        while (Table.Players.Count < 5)
            Member($"Member {Table.Players.Count}", level);
        Table.ChangePlace(place, false, false);
        return (Dungeon)Table.CurrentPlace!; // the test wants one
    }

    /// <summary>Waits until the party can go on; its dice show what they are told to.</summary>
    public void PlayRoom(Dungeon dungeon) => Skip(() => dungeon.AllowMasterMenu || Table.CurrentPlace != dungeon, $"{dungeon.CurrentRoom} of floor {dungeon.FloorIndex}");

    /// <summary>Dice that show nothing: each member succeeds or not, in turn.</summary>
    internal sealed class PartyDice(Func<int, bool> succeeds) : IPartyDice
    {
        public IEnumerator<Wait> RollPartyDices(
            AttributeRollType rollType, int[]? rollBonuses, float singleDieDuration, bool useLabelEffects, Action<IReadOnlyList<bool>> rolled, bool isDungeonTrap = false)
        {
            rolled([.. GameManager.Instance.Players.Values.Where(member => !member.IsDead).Select(member => succeeds(member.SeatIndex))]);
            yield break;
        }

        public IEnumerator<Wait> RollPartyDicesDamageWhenFailed(AttributeRollType rollType, int[] rollBonuses, float singleDieDuration, bool useLabelEffects)
        {
            yield break;
        }
    }
}
