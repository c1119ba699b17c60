namespace FiveChairs.Game;

/// <summary>The places for furniture in the game room. Saved by number: add at the end only.</summary>
public enum GoodieSlot
{
    RightMiddle = 0,
    RightBack = 1,
    RightWallItem = 2,
    RightFront = 3,
    RightForeground = 4,
    CenterBackWallRight = 5,
    CenterTableItemRight = 6,
    CenterAboveDoor = 7,
    CenterDoor = 8,
    CenterRug = 9,
    CenterTable = 10,
    LeftMiddle = 11,
    LeftBack = 12,
    LeftWallItem = 13,
    LeftFront = 14,
    LeftForeground = 15,
    CenterBackWallLeft = 16,
    CenterTableItemLeft = 17,
    Floor = 18,
    Walls = 19,
}
