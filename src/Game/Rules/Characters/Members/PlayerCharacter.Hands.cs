using System.Numerics;

namespace FiveChairs.Game;

// What it holds is seen over its shoulders.
public sealed partial class PlayerCharacter
{
    private const float HeldSize = 0.8f;

    // Of the hand that strikes; figures are seen from behind.
    private static readonly Vector2 HandPlace = new(39, -2);

    private Sprite? _weapon;
    private Sprite? _shield;

    /// <summary>The one that strikes: a part of the figure without a picture, which holds the weapon's.</summary>
    public Sprite? Arm { get; private set; }

    /// <summary>The pictures of what it holds.</summary>
    public IEnumerable<Sprite> HeldThings => _weapon is null || _shield is null ? [] : [_weapon, _shield];

    /// <summary>What the right hand holds, and what the left one does. A thing for both is in the right one, a shield never is.</summary>
    public (Item? Right, Item? Left) Hands
    {
        get
        {
            var other = MainHand is { SlotRequirement: > 1 } ? null : OffHand;
            return MainHand is { ItemType: ItemType.Shield } && other is not { ItemType: ItemType.Shield } ? (other, MainHand) : (MainHand, other);
        }
    }

    protected override void ShowEquipment()
    {
        if (_weapon is null || _shield is null)
            return;
        var (right, left) = Hands;
        (_weapon.Picture, _shield.Picture) = (right?.SpriteName ?? "", left?.SpriteName ?? "");
        ShowClothes();
    }

    private void GrowHands()
    {
        if (_weapon is null)
        {
            Arm = AddArm("Arm");
            _weapon = Hold(Arm, HandPlace);
            _shield = Hold(AddArm("Other arm"), HandPlace * new Vector2(-1, 1));
        }

        ShowEquipment();

        Sprite AddArm(string name) => Add(new Sprite(Sprite.Empty, default(Vector2)) { Name = name });

        static Sprite Hold(Sprite arm, Vector2 place) => arm.Add(new Sprite { Name = "Held", Position = place, Scale = new(HeldSize), Depth = SeatDepth - 1 });
    }
}
