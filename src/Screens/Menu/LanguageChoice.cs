/*
 * Builds a popup with one button per language, laid out in a grid of three columns, and marks the
 * current language in green. Show puts the screen on a panel of its own, Wake fills it, and a
 * press reaches Choose with the language's name. Choose never switches the language itself: it
 * hands the name to the SystemScreen given at the start, together with Close as the callback.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The flags of all languages, each with its own name for itself.</summary>
public sealed class LanguageChoice : GameScreen
{
    private const int Columns = 3;

    private static readonly Vector2 Distance = new(128, 31);

    private readonly SystemScreen _settings;

    private LanguageChoice(SystemScreen settings) => _settings = settings;

    /// <summary>
    /// IndexOf gives -1 for a language that is not in the list, and Max turns that into the first
    /// button.
    /// </summary>
    protected override int FirstFocus => Math.Max(0, Language.All.ToList().IndexOf(Texts.Current.Language));

    public static void Show(SystemScreen settings)
    {
        var panel = new Panel { Depth = ScreenList.PopupDepth - 1 };
        ScreenHelper.Instance.Object.Add(new SceneObject("Panel-Language", panel, new LanguageChoice(settings)));
    }

    public override void Wake()
    {
        Add(new Shade()).Get<HitBox>().Clicked += Close;
        var window = Add(new WindowFrame("System_ChangeLang_Title", (Distance.X * Columns) + 36, 190, this, nameof(Close)));
        for (var i = 0; i < Language.All.Count; i++)
        {
            var language = Language.All[i];
            // Columns run from -1 to 1 around the middle, and rows go downwards. Index 4 has
            // column 1 and row 1, so it lands at x 0 and y 48 - 31 = 17.
            var place = new Vector2(((i % Columns) - 1) * Distance.X, 48 - (i / Columns * Distance.Y));
            var button = window.Add(new SimpleButton($"Language_{language.Name}", this, nameof(Choose), language.Name)
            {
                Look = language == Texts.Current.Language ? ButtonLook.Green : ButtonLook.Blue,
                Size = new(122, 26),
                Position = place,
            });
            button.Add(new Sprite(SystemScreen.FlagOf(language)) { Name = "Flag", Position = new(-45, 1) });
            if (button.Label is { } label)
                (label.Size, label.Position) = (new(82, 18), new(13, 1));
        }
    }

    public void Choose(string name)
    {
        // Picking the language already in use changes nothing, so the popup just closes.
        if (Language.Named(name) == Texts.Current.Language)
            Close();
        else
            _settings.LanguageButtonPressed(name, Close); // after a no there are others to choose
    }

    public override void Close() => Destroy();

    [Setup("languages")]
    private static void Open()
    {
        ScreenHelper.Instance.Trigger(PanelStates.Settings);
        ScreenHelper.Instance.GetScreen<SystemScreen>()?.OpenLanguageSelection();
    }
}
