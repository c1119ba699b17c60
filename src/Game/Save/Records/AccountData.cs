namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>A sign-in. Nothing fills it; the format keeps its place.</summary>
    public sealed class AccountData
    {
        [SaveField(1)]
        public string Email { get; set; } = "";

        [SaveField(2)]
        public string Password { get; set; } = "";

        [SaveField(3)]
        public string Token { get; set; } = "";
    }
}
