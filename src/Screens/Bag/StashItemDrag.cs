using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Lies on each slot of a screen that shows a party member: a tap chooses, a drag dresses, undresses and feeds.</summary>
public sealed class StashItemDrag(IStash stash, SlotType slotType, int index) : ThingDrag
{
    public SlotType SlotType => slotType;

    public int Index => index;

    protected override object? Thing => Item;

    private Item? Item => stash.GetItem(slotType, index);

    private static PlayerCharacter? Selected => MasterManager.Instance?.SelectedPlayer;

    /// <summary>Puts it on a slot, whose button then chooses it.</summary>
    public static void AddTo(SlotRefHelper slot, IStash stash, SlotType type, int index)
    {
        slot.StashSlotType = type;
        var drag = slot.Foreground.Object.Attach(new StashItemDrag(stash, type, index));
        slot.Button.HoverAsClick = false;
        slot.Button.SetClickDelegate(nameof(Choose), drag);
        slot.Button.SetMouseOverEnterDelegate(nameof(Focus), drag);
    }

    /// <summary>Keys or pad came here; that is no tap.</summary>
    public void Focus() => stash.SetSelected(slotType, index);

    /// <summary>A tap; on an empty slot it leaves the choice alone.</summary>
    public void Choose()
    {
        if (!IsDragging && Item is not null)
            stash.ChooseItem(slotType, index);
    }

    // Which kinds of slot take an item.
    private static bool IsDropOk(Item item, SlotType target) => target switch
    {
        SlotType.Weapon or SlotType.OffHand or SlotType.ThirdHand => item.EquipsInHand,
        SlotType.Armor => item.ItemType == ItemType.Armor,
        SlotType.Trinket => item.ItemType == ItemType.Trinket,
        SlotType.Consumable => item.ItemType == ItemType.Usable,
        SlotType.WATC => item.ItemType == ItemType.Usable || item.IsEquippable,
        SlotType.Stash => true,
        _ => false,
    };

    // Where a member puts on what is let go here.
    private int PlaceFor(Item item, PlayerCharacter member)
    {
        if (slotType == SlotType.WATC)
            return member.Equipment.FirstSlotFor(item.ItemType);
        return item.SlotRequirement < 2 ? HandOf(this) : 0;
    }

    protected override void OnDragDropMove(Vector2 delta)
    {
        if (!IsInHand)
        {
            stash.FollowDrag(null, default);
            return;
        }

        base.OnDragDropMove(delta);
        if (!stash.IsSelected(slotType, index))
            stash.ChooseItem(slotType, index);
        stash.FollowDrag(Item, Object.ScenePosition);
    }

    protected override void OnDragDropRelease(HitBox? surface)
    {
        stash.FollowDrag(null, default);
        base.OnDragDropRelease(surface);
    }

    protected override bool Give(SceneObject surface)
    {
        if (Selected is not { } member || Item is not { } item)
            return false;
        if (stash.TakeDrop(surface))
            return true;
        if (surface.Find<StashItemDrag>() is not { } target || target == this)
            return false;
        if (!IsDropOk(item, target.SlotType))
        {
            if (Workshop.IsPart(item))
                stash.SendToWorkshop();
            return false;
        }

        var next = (Type: target.SlotType, target.Index);
        if (slotType == SlotType.Stash)
        {
            if (target.SlotType == SlotType.Stash)
                return false;
            if (item.ItemType == ItemType.Usable)
            {
                if (target.SlotType != SlotType.WATC || !item.IsWastedOn(member)) // whoever is full keeps the mouth shut
                    stash.ConsumeItem(item);
                return false; // it lies in the bag until it is eaten
            }

            member.Equip(item, target.PlaceFor(item, member));
            next = target.SlotType == SlotType.WATC ? (FirstOf(item), 0) : next;
        }
        else if (target.SlotType == SlotType.Stash)
        {
            if (!member.Unequip(item, HandOf(this)))
                return false;
            stash.UpdateStash();
            next.Index = stash.Inventory.GetItemIndex(item);
        }
        else if (KindOf(slotType) == KindOf(target.SlotType))
        {
            member.MoveEquipment(item, HandOf(this), HandOf(target));
        }
        else
        {
            return false;
        }

        stash.UpdateStash();
        stash.UpdatePlayer();
        stash.ChooseItem(next.Type, next.Index);
        return true;
    }

    private static SlotType FirstOf(Item item) => item.ItemType switch
    {
        ItemType.Trinket => SlotType.Trinket,
        ItemType.Armor => SlotType.Armor,
        _ => SlotType.Weapon,
    };

    // All hands are slots of one list.
    private static int HandOf(StashItemDrag slot) => slot.SlotType switch
    {
        SlotType.OffHand => 1,
        SlotType.ThirdHand => 2,
        _ => Math.Max(0, slot.Index),
    };

    private static SlotType KindOf(SlotType type) => type is SlotType.OffHand or SlotType.ThirdHand ? SlotType.Weapon : type;
}
