/*
 * A plain record whose SaveField numbers are all below 50, so its members are written even when
 * unset; a new one starts opted out and with no account set.
 */
namespace FiveChairs.Game;

public static partial class SaveData
{
    /// <summary>The publisher's account. Nothing fills it; saves keep its place.</summary>
    public sealed class OrvantaAccount
    {
        [SaveField(1)]
        public string? Id { get; set; }

        [SaveField(2)]
        public string? Email { get; set; }

        [SaveField(3)]
        public string? PasswordHash { get; set; }

        [SaveField(4)]
        public string? Token { get; set; }

        [SaveField(5)]
        public bool OptOut { get; set; } = true;

        [SaveField(6)]
        public bool AccountSet { get; set; }
    }
}
