namespace FiveChairs.Screens;

/// <summary>Shows a plate behind a label whose letters are too fine to stand on a picture: Chinese, Japanese, Korean.</summary>
public sealed class TextBgLang(SceneObject? bgObject, Label? label = null) : Component
{
    public override void Activated()
    {
        if (bgObject is null || (label ?? Find<Label>()) is not { } text)
            return;
        var language = Texts.Current.Language;
        bgObject.Active = language == Language.Chinese || language == Language.Japanese || language == Language.Korean;
        Run(PutBehind(bgObject, text));
    }

    // The label's own depth may still change in the frame that shows it.
    private static IEnumerator<Wait> PutBehind(SceneObject plate, Label text)
    {
        yield return Wait.NextFrame;
        plate.Find<Widget>()?.Depth = text.Depth - 1;
    }
}
