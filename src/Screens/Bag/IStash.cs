using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A screen that shows a party member with its things; drags tell it what was chosen and what has moved.</summary>
public interface IStash
{
    PartyInventory Inventory { get; }

    Item? GetItem(SlotType type, int index);

    bool IsSelected(SlotType type, int index);

    /// <summary>A tap; a second one soon after does something with the thing.</summary>
    void ChooseItem(SlotType type, int index);

    void SetSelected(SlotType type, int index);

    void ConsumeItem(Item item);

    /// <summary>The bag has changed.</summary>
    void UpdateStash();

    /// <summary>What the member wears has changed.</summary>
    void UpdatePlayer();

    /// <summary>The mouse points at a slot.</summary>
    void HighlightMouseOver(SlotType type, int index);

    void RemoveHighlight();

    /// <summary>A thing of this screen is pulled about; none when it was let go.</summary>
    /// <param name="place">Of the scene.</param>
    void FollowDrag(Item? item, Vector2 place)
    {
    }

    /// <summary>Somebody got a thing that is neither worn nor eaten, and says where it belongs.</summary>
    void SendToWorkshop()
    {
    }

    /// <summary>A thing of this screen was let go over something that isn't a slot.</summary>
    /// <returns>Whether it dealt with it.</returns>
    bool TakeDrop(SceneObject surface) => false;
}
