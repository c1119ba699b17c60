using System.Numerics;

namespace FiveChairs.Game;

// Where things that belong to a monster are shown: its portrait, its speech, a mark.
public sealed partial class MonsterManager
{
    // Without a picture the head is somewhere up here, in world units.
    private const float HeadHeight = 0.325f;

    // Places in the fill order, in the order in which scripts count the monsters.
    private static readonly int[] RanksInChat = [3, 4, 2, 5, 1, 6, 0];

    /// <summary>Of its picture; nothing for an empty slot.</summary>
    public Vector2 GetMonsterSize(int position) => GetMonster(position)?.Sprite?.Size ?? default;

    /// <param name="getLocal">On the table rather than in the scene.</param>
    public Vector2 GetMonsterPos(int placeIndex, bool useFillOrder, bool getLocal) => GetPlace(placeIndex, useFillOrder) switch
    {
        null => default,
        { } place when getLocal => place.Position,
        { MonsterSlot.Collider: { } box } => box.SceneBounds.Centre,
        { } place => place.Position,
    };

    /// <summary>Where a monster's speech comes from: over its head. It is found by its chat index, wherever it stands by now.</summary>
    public Vector2 GetMonsterChatPos(int chatIndex, bool getLocal)
    {
        if (PlacesLeftToRight.FirstOrDefault(place => place.Monster?.ChatIndex == chatIndex) is not { Monster: { } monster } place)
            return default;
        var at = GetMonsterPos(place.Index, useFillOrder: false, getLocal);
        if (getLocal)
            return at;
        return monster.Sprite is { } sprite
            ? at with { Y = sprite.Object.ToScene(new(0, sprite.Bounds.Top)).Y }
            : at + new Vector2(0, HeadHeight * Units.World);
    }

    /// <summary>Of the first with this picture; -1 when there is none.</summary>
    public int GetChatIndexForSpriteName(string spriteName) =>
        GetAllMonsters(includingDead: true).Find(monster => monster.SpriteName == spriteName)?.ChatIndex ?? -1;

    /// <summary>The number by which scripts call the monster of a slot; -1 for a slot that doesn't exist.</summary>
    public int PositionToChat(int index) => Array.FindIndex(RanksInChat, rank => PlacesInFillOrder[rank].Index == index);

    public void HighlightMonsterInSlot(int index) => Highlight(index, true);

    public void RemoveHighlightMonsterInSlot(int index) => Highlight(index, false);

    private void Highlight(int index, bool isOn) => GetMonster(index)?.Flicker(isOn);
}
