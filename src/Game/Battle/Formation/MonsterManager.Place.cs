using System.Numerics;

namespace FiveChairs.Game;

public sealed partial class MonsterManager
{
    /// <summary>One slot. A dead monster stays in it until another takes its place.</summary>
    public sealed class Place(int index)
    {
        public int Index { get; } = index;

        public MonsterCharacter? Monster { get; private set; }

        /// <summary>Its place to tap; none in simulations.</summary>
        public IMonsterSpot? MonsterSlot
        {
            get;
            set
            {
                field = value;
                Position = value?.Position ?? Position;
            }
        }

        /// <summary>Where its monster stands, as the rules count.</summary>
        public Vector2 Position
        {
            get;
            set
            {
                field = value;
                MonsterSlot?.Position = SeenAt;
            }
        }

        /// <summary>The table shows the columns this much further apart.</summary>
        public float Spread { get; set; } = 1;

        /// <summary>Where the table has it instead, around a boss.</summary>
        public Vector2? Stand
        {
            get;
            set
            {
                field = value;
                MonsterSlot?.Position = SeenAt;
            }
        }

        public Vector2 SeenAt => Stand ?? new(Position.X * Spread, Position.Y);

        /// <summary>Its monster can be seen.</summary>
        public bool IsActive
        {
            get;
            set
            {
                field = value;
                MonsterSlot?.Active = value;
            }
        }

        public bool IsAvailable { get; set; } = true;

        public bool IsInFrontRow => Index % 2 == 0;

        public bool IsFree => IsAvailable && Monster is null or { IsDead: true, DiedThisTurn: false };

        public void SetMonster(MonsterCharacter? newMonster)
        {
            Monster = newMonster;
            IsActive = newMonster is { IsDead: false };
            newMonster?.SnapToSlot(this);
        }
    }
}
