/*
 * Shows the question of consent with one button to accept and one to decline. Show puts the screen
 * straight into the scene, not through a panel state. Accepting destroys the window and marks the
 * terms as accepted; declining swaps the text for a goodbye and quits after a pause. Links and
 * buttons for the two pages exist only where the settings hold an address, and both go through the
 * same link object.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>Asks for consent before the first game. Whoever refuses leaves the program.</summary>
public sealed class ConsentScreen : GameScreen
{
    public const string TermsPage = "termsPage";
    public const string PrivacyPage = "privacyPage";

    private const float GoodbyeSeconds = 3;
    private const float Side = 70;

    private static readonly Vector2 ButtonSize = new(126, 27);

    private Label? _text;
    private OpenLinkFromLabel? _links;
    /// <summary>
    /// Set by the first refusal and not taken back. During the three seconds of the goodbye it
    /// keeps a late click from accepting or from starting a second Quit.
    /// </summary>
    private bool _quitting;

    public static void Show()
    {
        ScreenHelper.Instance.Object.Add(new SceneObject("Panel-Consent", new Panel { Depth = ScreenList.PopupDepth - 1 }, new ConsentScreen()));
        StatsCenter.LoginGreeting("privacy_screen", " ");
    }

    public override void Wake()
    {
        Add(new Shade());
        var window = Add(new WindowFrame("Consent_Title", 320, 176));
        _text = window.Add(new Line("Consent_Message") { FontSize = Skin.ButtonText, MaxLines = 0, Position = new(0, 34), Size = new(276, 56) });
        // The callback builds the message anew with the address that is lit, or none. It fills in
        // four pieces, a start and an end for each page. For a page without an address both pieces
        // are empty, so its words stay plain text.
        _links = Add(new OpenLinkFromLabel(_text, static lit => Texts.Current.Get(
            "Consent_Message", Texts.DefaultSheet, LinkTo(TermsPage, lit), LinkEnd(TermsPage), LinkTo(PrivacyPage, lit), LinkEnd(PrivacyPage))));
        AddButton("Consent_Accept", Side, -56, ButtonLook.Green, nameof(AcceptPressed));
        AddButton("Consent_Decline", -Side, -56, ButtonLook.Brown, nameof(ExitGame));
        if (Settings.Current.Has(TermsPage))
            Light(AddButton("System_Terms_Button", -Side, -14, ButtonLook.Blue, nameof(TermsPressed)), TermsPage);
        if (Settings.Current.Has(PrivacyPage))
            Light(AddButton("System_Privacy_Button", Side, -14, ButtonLook.Blue, nameof(PrivacyPressed)), PrivacyPage);

        SimpleButton AddButton(string caption, float x, float y, string look, string method) =>
            window.Add(new SimpleButton(caption, this, method) { Look = look, Size = ButtonSize, Position = new(x, y) });
    }

    private static string Address(string page) => Settings.Current.GetText(page);

    private static string LinkTo(string page, string? lit) => Settings.Current.Has(page) ? OpenLinkFromLabel.Link(Address(page), lit) : "";

    /// <summary>
    /// Makes the same test as LinkTo, so that a link is closed exactly when one was opened.
    /// </summary>
    private static string LinkEnd(string page) => Settings.Current.Has(page) ? OpenLinkFromLabel.LinkEnd : "";

    // Whoever plays with keys sees in the text what the button opens.
    private void Light(SimpleButton button, string page)
    {
        // The links need the text line and the buttons need the links, which is why Wake builds
        // them in that order.
        if (_links is null)
            return;
        button.SetMouseOverEnterDelegate(nameof(OpenLinkFromLabel.ControllerEnter), _links, Address(page));
        button.SetMouseOverLeftDelegate(nameof(OpenLinkFromLabel.ControllerExit), _links, Address(page));
    }

    /// <summary>There is no step back from here, only yes and no.</summary>
    public override void Close()
    {
    }

    /// <summary>
    /// Goes through the link object, so the button opens the page as a click on the words would.
    /// </summary>
    public void TermsPressed() => _links?.ControllerClick(Address(TermsPage));

    /// <summary>
    /// Unlike the terms, opening this page is also reported to StatsCenter.
    /// </summary>
    public void PrivacyPressed()
    {
        _links?.ControllerClick(Address(PrivacyPage));
        StatsCenter.LoginGreeting("privacy_screen", "privacy_link_accepted");
    }

    public void AcceptPressed()
    {
        if (_quitting)
            return;
        Destroy();
        Legal.MarkAccepted();
    }

    public void ExitGame()
    {
        if (_quitting)
            return;
        _quitting = true;
        // The link object goes before the key changes, since its callback writes the question and
        // not the goodbye.
        _links?.Destroy(); // nothing is left to read
        _text?.Key = "Consent_Goodbye";
        StatsCenter.LoginGreeting("privacy_screen", "game_exit");
        Run(Quit());
    }

    private static IEnumerator<Wait> Quit()
    {
        yield return Wait.RealSeconds(GoodbyeSeconds);
        // Without a Quit handler nothing happens here, and the goodbye stays on the screen.
        GameManager.Instance.Quit?.Invoke();
    }

    [Setup("consent")]
    private static void ShowQuestion()
    {
        // Both addresses are set before Show, because Wake asks for them while it builds the links
        // and buttons.
        Settings.Current.Set(TermsPage, "https://example.org/terms");
        Settings.Current.Set(PrivacyPage, "https://example.org/privacy");
        Show();
    }
}
