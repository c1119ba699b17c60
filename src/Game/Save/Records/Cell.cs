namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>A cell of the dungeon grid, in saves and in live rooms.</summary>
    public sealed record Cell
    {
        public Cell() { }

        public Cell(int x, int y) => (X, Y) = (x, y);

        [SaveField(1)]
        public int X { get; set; }

        [SaveField(2)]
        public int Y { get; set; }

        public override int GetHashCode() => X ^ Y;
    }
}
