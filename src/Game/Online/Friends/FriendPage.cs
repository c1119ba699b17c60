using System.Security.Cryptography;

namespace FiveChairs.Game;

/// <summary>What a player tells his friends: a file of his own, which only he writes.</summary>
public sealed class FriendPage
{
    /// <summary>Bytes. A page with all that it may hold is half as long.</summary>
    public const int LongestFile = 32 * 1024;

    public const int LongestName = 18;

    private const int SealLength = 8;
    private const int HighestNumber = 99_999;
    private const int MostMembers = 5;

    // No place, person, people or class has a longer one.
    private const int LongestKey = 64;

    [SaveField(1)]
    public string Id { get; set; } = "";

    [SaveField(2)]
    public string FriendCode { get; set; } = "";

    [SaveField(3)]
    public string DisplayName { get; set; } = "";

    [SaveField(4)]
    public PartyStatus Party { get; set; } = new();

    /// <summary>Ids of the friends.</summary>
    [SaveField(5)]
    public List<string> Friends { get; set; } = [];

    /// <summary>Ids of those who no longer are.</summary>
    [SaveField(6)]
    public List<string> Removed { get; set; } = [];

    [SaveField(7)]
    public List<FriendsState.Gift> Gifts { get; set; } = [];

    /// <summary>The seal shows whether a page is whole: a folder may be copied while it is written.</summary>
    public byte[] ToFile()
    {
        var page = RecordFormat.Encode(this);
        return [.. SealOf(page), .. page];
    }

    /// <summary>Reads what somebody wrote. It may be anything.</summary>
    /// <param name="id">Whose page it should be.</param>
    /// <returns>None if it is no page, or somebody else's.</returns>
    public static FriendPage? Read(byte[] file, string id)
    {
        if (file.Length is <= SealLength or > LongestFile || !SealOf(file.AsSpan(SealLength)).SequenceEqual(file.AsSpan(0, SealLength)))
            return null;
        try
        {
            var page = RecordFormat.Decode<FriendPage>(file[SealLength..]);
            page.DisplayName = TidyName(page.DisplayName);
            page.Party = new()
            {
                Level = Math.Clamp(page.Party.Level, 0, HighestNumber),
                Day = Math.Clamp(page.Party.Day, 0, HighestNumber),
                UpdateTimeUtc = page.Party.UpdateTimeUtc,
                Location = Key(page.Party.Location),
                Members = [.. page.Party.Members.Take(MostMembers).Select(static member => new SaveData.Character
                {
                    CharacterName = Key(member.CharacterName), RaceName = Key(member.RaceName), ClassName = Key(member.ClassName),
                })],
            };
            return page.Id == id && page.DisplayName.Length > 0 && Game.FriendCode.IsWhole(page.FriendCode) ? page : null;
        }
        catch (InvalidDataException)
        {
            return null;
        }
    }

    /// <summary>What a stranger may tell this player. There may be thousands of them, and they may write anything: the rest would fill the memory.</summary>
    public FriendPage For(string player) => new()
    {
        Id = Id,
        FriendCode = FriendCode,
        DisplayName = DisplayName,
        Party = Party,
        Friends = Friends.Contains(player) ? [player] : [],
        Removed = Removed.Contains(player) ? [player] : [],
    };

    /// <summary>A name that can stand in any text: nothing in it means anything but itself.</summary>
    public static string TidyName(string name)
    {
        var tidy = string.Join(' ', string.Concat(name.Where(MayStandInName)).Split(' ', StringSplitOptions.RemoveEmptyEntries));
        return tidy.Length > LongestName ? tidy[..LongestName].TrimEnd() : tidy;
    }

    public static bool MayStandInName(char letter) => char.IsLetterOrDigit(letter) || letter is ' ' or '-' or '\'' or '.' or '!' or '&';

    private static string Key(string? name) => name is { Length: <= LongestKey } ? name : "";

    private static ReadOnlySpan<byte> SealOf(ReadOnlySpan<byte> page) => SHA256.HashData(page).AsSpan(0, SealLength);
}
