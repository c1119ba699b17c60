namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>A cell of the dungeon grid, in saves and in live rooms.</summary>
    public sealed record Cell
    {
        public Cell() { }

        public Cell(int x, int y) => (this.x, this.y) = (x, y);

        [SaveField(1)]
        public int x { get; set; }

        [SaveField(2)]
        public int y { get; set; }

        public override int GetHashCode() => x ^ y;
    }
}
