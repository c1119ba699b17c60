using System.Numerics;

namespace FiveChairs.Game;

public sealed partial class MonsterManager
{
    /// <summary>One slot. A dead monster stays in it until another takes its place.</summary>
    public sealed class Place(int index)
    {
        public int index { get; } = index;

        public MonsterCharacter? monster { get; private set; }

        /// <summary>Its place to tap; none in simulations.</summary>
        public VovSimpleButton? monsterSlot
        {
            get;
            set
            {
                field = value;
                Position = value?.Position ?? Position;
            }
        }

        /// <summary>Where its monster stands.</summary>
        public Vector2 Position
        {
            get;
            set
            {
                field = value;
                monsterSlot?.Position = value;
            }
        }

        /// <summary>Its monster can be seen.</summary>
        public bool IsActive
        {
            get;
            set
            {
                field = value;
                monsterSlot?.Active = value;
            }
        }

        public bool IsAvailable { get; set; } = true;

        public bool IsInFrontRow => this.index % 2 == 0;

        public bool IsFree => IsAvailable && monster is null or { isDead: true, DiedThisTurn: false };

        public void SetMonster(MonsterCharacter? newMonster)
        {
            monster = newMonster;
            IsActive = newMonster is { isDead: false };
            newMonster?.SnapToSlot(this);
        }
    }
}
