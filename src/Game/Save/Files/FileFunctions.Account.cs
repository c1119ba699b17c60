/*
 * Turns an account record into encrypted Base64 text under one of two preference names, and back.
 * The public methods only choose the name; the private pair does the work for both.
 */
namespace FiveChairs.Game;

// Sign-ins lie encrypted among the preferences, not beside the saves.
public sealed partial class FileFunctions
{
    private const string AccountPreference = "AccountData";
    private const string ShadowAccountPreference = "ShadowAccountData";

    public void WriteAccount(SaveData.AccountData account) => WriteAccount(AccountPreference, account);

    public void WriteShadowAccount(SaveData.AccountData account) => WriteAccount(ShadowAccountPreference, account);

    /// <summary>Null when none was written.</summary>
    public SaveData.AccountData? ReadAccount() => ReadAccount(AccountPreference);

    public SaveData.AccountData? ReadShadowAccount() => ReadAccount(ShadowAccountPreference);

    private void WriteAccount(string name, SaveData.AccountData account)
    {
        // Before Set, so that a failure here leaves the stored account as it was.
        disk.RunNow(cipher.Keep);
        Preferences.Current.Set(name, Convert.ToBase64String(cipher.Encrypt(RecordFormat.Encode(account))));
        Preferences.Current.Flush();
    }

    /// <summary>
    /// Only a missing name gives null. Text that isn't Base64 throws a FormatException to the
    /// caller.
    /// </summary>
    private SaveData.AccountData? ReadAccount(string name) => Preferences.Current.Has(name)
        ? RecordFormat.Decode<SaveData.AccountData>(cipher.Decrypt(Convert.FromBase64String(Preferences.Current.GetText(name))))
        : null;
}
