/*
 * Shows a skill's heading and description above a single confirming button, with the texts taken
 * from the options; the constructor is private, so Show is how other code gets one.
 */
namespace FiveChairs.Screens;

/// <summary>Explains a skill.</summary>
public sealed class PopupSkillDescription : Popup
{
    private const float Width = 250;

    private readonly SkillDescriptionOptions _options;

    private PopupSkillDescription(SkillDescriptionOptions options)
        : base(options) => _options = options;

    public static PopupSkillDescription Show(SkillDescriptionOptions options) =>
        Open(new PopupSkillDescription(options), "Panel-SkillDescription");

    protected override void Build()
    {
        AddButton(true, "", "Alert_Ok");
        // Both paragraphs are 44 narrower than the panel.
        LayOut(_options.Title, Width, Paragraph(_options.DescriptionTitle, Width - 44, Skin.HeadingText), Paragraph(_options.Description, Width - 44));
    }
}
