/*
 * Lays out what a party member wears as slots that can be chosen, dragged and pointed at. The
 * constructor makes the hand and armour slots once; Show then fills them for a member, reshapes
 * the hand slots for a large weapon and makes trinket slots as they are needed. SlotOf turns a
 * stash place into the slot that stands for it at that moment, so its answer depends on the last
 * Show. Clicks, drags and hovering go on to the IStash given at construction.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What a party member wears, each thing in its place. One for several hands covers several places.</summary>
public sealed class PaperDoll : Component
{
    private const float OtherHand = 0.5f;

    private readonly IStash _stash;
    private readonly DollLayout _layout;
    private readonly CenteringLayoutGroup _trinketNest = new(0) { Name = "Trinkets" };
    private readonly List<SlotRefHelper> _playerTrinkets = [];
    private readonly Sprite _itemHighlight;
    /// <summary>
    /// Stays false where the layout keeps the hands apart; otherwise LayHands sets it on each Show,
    /// and SlotOf reads it.
    /// </summary>
    private bool _isCovered;

    public PaperDoll(IStash stash, DollLayout layout)
    {
        (_stash, _layout) = (stash, layout);
        Weapon = AddSlot("Weapon", "inventory_icon_handr", SlotType.Weapon, 0, layout.Weapon);
        Shield = AddSlot("Shield", "inventory_icon_handl", SlotType.OffHand, 1, layout.Shield);
        ThirdHandSlot = AddSlot("ThirdHand", "inventory_icon_handr", SlotType.ThirdHand, 2, layout.Third);
        Armor = AddSlot("Armor", "inventory_icon_armor", SlotType.Armor, 0, layout.Armor);
        Add(_trinketNest);
        _trinketNest.Position = layout.Trinkets;
        _itemHighlight = Add(SlotHighlight.Create(new(layout.Side)));
    }

    public SlotRefHelper Weapon { get; }

    public SlotRefHelper Shield { get; }

    public SlotRefHelper ThirdHandSlot { get; }

    public SlotRefHelper Armor { get; }

    public IReadOnlyList<SlotRefHelper> PlayerTrinkets => _playerTrinkets;

    public void Show(PlayerCharacter member)
    {
        var equipment = member.Equipment;
        var hasThird = equipment.HandSlotCount > 2;
        // Has to come before LayHands, which can hide the third slot again but doesn't bring it
        // back.
        ThirdHandSlot.Active = hasThird;
        Armor.Position = hasThird ? _layout.ArmorBesideThird : _layout.Armor;
        Weapon.Show(equipment.MainHand);
        Shield.Show(equipment.OffHand);
        ThirdHandSlot.Show(equipment.GetWeapon(2));
        Armor.Show(equipment.Armor);
        LayHands(equipment);
        ShowTrinkets(equipment);
    }

    /// <summary>The slot in which a thing lies; the off hand's may lie under a large one.</summary>
    public SlotRefHelper? SlotOf(SlotType type, int index)
    {
        var isCovered = _isCovered && Shield.Active is false;
        // The arms for Weapon 1 and 2 must stand before the general Weapon arm, or those hands
        // would lead to the first slot. With the third slot hidden, (Weapon, 2) gives Weapon. A
        // trinket index past the slots made so far gives null.
        return (type, index) switch
        {
            (SlotType.OffHand, _) or (SlotType.Weapon, 1) => isCovered ? Weapon : Shield,
            (SlotType.ThirdHand, _) or (SlotType.Weapon, 2) => ThirdHandSlot.Active ? ThirdHandSlot : Weapon,
            (SlotType.Weapon, _) => Weapon,
            (SlotType.Armor, _) => Armor,
            (SlotType.Trinket, >= 0) => _playerTrinkets.ElementAtOrDefault(index),
            _ => null,
        };
    }

    /// <summary>Puts the ring around a slot; none takes it away.</summary>
    public void Select(SlotRefHelper? slot, Item? item)
    {
        foreach (var any in All)
            any.IsSelected = any == slot;
        // An empty slot keeps the selected frame it got above, but has no ring.
        _itemHighlight.Active = slot is not null && item is not null;
        if (slot is null || item is null)
            return;
        _itemHighlight.Size = slot.Size;
        // Copied in scene coordinates, because trinket slots hang in a nest of their own and their
        // local positions wouldn't fit the ring.
        _itemHighlight.Object.ScenePosition = slot.Object.ScenePosition;
        _itemHighlight.Pulse(item);
    }

    /// <summary>Lets the place glow that something would take.</summary>
    public void ShowWanted(ItemComparison? comparison)
    {
        var wanted = comparison is null ? null : SlotOf(comparison.Slot, comparison.Index);
        foreach (var any in All)
            any.IsWanted = any == wanted;
    }

    /// <summary>
    /// Put together on each call, so trinket slots made by a later Show are in it.
    /// </summary>
    private IEnumerable<SlotRefHelper> All => [Weapon, Shield, ThirdHandSlot, Armor, .. _playerTrinkets];

    private void LayHands(CharacterInventory equipment)
    {
        // An empty main hand counts as holding a one-handed thing, which gives the hands their
        // normal places.
        var needs = equipment.MainHand?.SlotRequirement ?? 1;
        if (_layout.HandsApart)
        {
            // Hands that the main weapon also needs show their icon at half strength. A need of 2
            // fades the shield's and leaves the third at full.
            Shield.Foreground.Alpha = needs > 1 ? OtherHand : 1;
            ThirdHandSlot.Foreground.Alpha = needs > 2 ? OtherHand : 1;
            return;
        }

        _isCovered = needs > 1;
        Shield.Active = !_isCovered;
        if (needs > 2)
            ThirdHandSlot.Active = false;
        var side = _layout.Side;
        // Two slots and the gap between them: a side of 40 gives 80 plus the gap.
        var large = (2 * side) + DollLayout.Gap;
        // Where three hands hold one thing, only the armour has its own place, on top of it.
        Weapon.Size = needs switch { > 2 => new(large, large), 2 => new(large, side), _ => new(side, side) };
        Weapon.Position = needs switch { > 2 => default, 2 => new(0, _layout.Weapon.Y), _ => _layout.Weapon };
        Weapon.Foreground.Position = needs > 2 ? new(0, side / 2) : default;
        // The hit box sits on the icon, so it moves down by as much as the icon was raised and
        // still covers the whole frame: with a side of 40, 20 up and 20 down.
        Weapon.Foreground.Get<HitBox>().Centre = needs > 2 ? new(0, -side / 2) : default;
    }

    private void ShowTrinkets(CharacterInventory equipment)
    {
        var count = equipment.TrinketSlotCount;
        // Starts at the number already made, so slots are reused from member to member; those
        // beyond this member's count are hidden below.
        for (var i = _playerTrinkets.Count; i < count; i++)
            _playerTrinkets.Add(MakeSlot($"Trinket {i + 1}", "inventory_trinket", SlotType.Trinket, i, _trinketNest.Object, _layout.TrinketSide));
        // Many trinkets move closer together to fit the width: 5 in a width of 200 stand at most
        // 40 apart. The 1 keeps a member without trinket slots from dividing by zero.
        var step = Math.Min(_layout.TrinketStep, _layout.TrinketsWidth / Math.Max(1, count));
        for (var i = 0; i < _playerTrinkets.Count; i++)
        {
            var slot = _playerTrinkets[i];
            slot.Active = i < count;
            // Shrinks a slot with its gap to fit the step, but doesn't enlarge it where there is
            // room to spare.
            slot.Scale = new(Math.Min(1, step / (_layout.TrinketSide + DollLayout.Gap)));
            slot.Show(equipment.GetTrinket(i));
        }

        _trinketNest.Spacing = step;
        _trinketNest.UpdateLayout();
    }

    private SlotRefHelper AddSlot(string name, string sign, SlotType type, int index, Vector2 place)
    {
        var slot = MakeSlot(name, sign, type, index, Object, _layout.Side);
        slot.Position = place;
        return slot;
    }

    private SlotRefHelper MakeSlot(string name, string sign, SlotType type, int index, SceneObject nest, float side)
    {
        var slot = nest.Add(new SlotRefHelper(side) { Name = name });
        slot.EmptySign.Picture = sign;
        StashItemDrag.AddTo(slot, _stash, type, index);
        slot.Button.Collider?.Hovered += over => PointAt(type, index, over);
        return slot;
    }

    private void PointAt(SlotType type, int index, bool isOver)
    {
        // Leaving takes the highlight away even if the slot has been emptied meanwhile; entering
        // an empty slot highlights nothing.
        if (!isOver)
            _stash.RemoveHighlight();
        else if (_stash.GetItem(type, index) is not null)
            _stash.HighlightMouseOver(type, index);
    }
}
