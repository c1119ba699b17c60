using System.Globalization;

namespace FiveChairs.Screens;

/// <summary>
/// The player's consent to the terms of use and the privacy policy. Whoever publishes the game with such pages sets their
/// addresses; without them there is nothing to consent to, and nobody is asked.
/// </summary>
public sealed class Legal
{
    private const string DateFormat = "yyyy-MM-dd";
    private const string AcceptedPreference = "termsAcceptedDate";

    private Status _consentStatus;

    public enum Status
    {
        NoConsent = 0,
        Asking = 1,
        NewlyAccepted = 2,
        AcceptedEarlier = 3,
    }

    public static Status ConsentStatus { get => Current._consentStatus; private set => Current._consentStatus = value; }

    public static bool IsAccepted => ConsentStatus is Status.NewlyAccepted or Status.AcceptedEarlier || !IsNeeded;

    /// <summary>None when there is none that can be read.</summary>
    public static DateOnly? TermsAcceptedDate => DateOnly.TryParseExact(
        Preferences.Current.GetText(AcceptedPreference), DateFormat, CultureInfo.InvariantCulture, DateTimeStyles.None, out var date)
        ? date
        : null;

    private static bool IsNeeded => Settings.Current.Has(ConsentScreen.TermsPage) || Settings.Current.Has(ConsentScreen.PrivacyPage);

    private static Legal Current => Scene.Current.Find<Legal>() ?? Scene.Current.Provide(new Legal());

    public static void MarkAccepted()
    {
        Preferences.Current.Set(AcceptedPreference, Clock.Current.UtcNow.ToString(DateFormat, CultureInfo.InvariantCulture));
        ConsentStatus = Status.NewlyAccepted;
    }

    public static void RevokeConsent()
    {
        Preferences.Current.Remove(AcceptedPreference);
        ConsentStatus = Status.NoConsent;
    }

    /// <summary>Asks once; ends when the player has accepted.</summary>
    public static IEnumerator<Wait> GetConsent()
    {
        if (IsAccepted)
            yield break;
        if (TermsAcceptedDate is not null)
        {
            ConsentStatus = Status.AcceptedEarlier;
            yield break;
        }

        if (ConsentStatus != Status.Asking)
            ConsentScreen.Show();
        ConsentStatus = Status.Asking;
        yield return Wait.Until(static () => IsAccepted);
    }
}
