/*
 * Runs two endless routines over the same labels: UpdateLetters scrolls their text and
 * TweenLetters fades a few of them in and out. They meet in Alpha, since only labels above 0 get
 * new text.
 */
namespace FiveChairs.Screens;

/// <summary>A field of labels on which letters flicker by.</summary>
public sealed class MatrixLetters(IReadOnlyList<Label> labels) : Component
{
    private const string Half = "DICETABLEDRAGONQUESTGOLDMAGICPARTYFOES";
    /// <summary>
    /// Doubled so that a window can start anywhere in the first half. The last start is 4 + 34 =
    /// 38, and 38 more letters end exactly at 76; a larger Columns or Windows would make Substring
    /// throw.
    /// </summary>
    private const string LabelText = Half + Half;
    private const int Columns = 5;
    private const int Windows = 35;
    private const int Picks = 5;
    private const float ScrollSeconds = 0.2f;
    private const float FadeSeconds = 0.5f;
    private const float Dim = 0.2f;

    public override void Activated()
    {
        for (var k = 0; k < labels.Count; k++)
        {
            labels[k].Alpha = 0;
            labels[k].Text = LabelText.Substring(k % Columns, Half.Length);
        }

        Run(UpdateLetters());
        Run(TweenLetters());
    }

    private IEnumerator<Wait> UpdateLetters()
    {
        for (var first = 0; ; first = (first + 1) % Windows)
        {
            for (var k = 0; k < labels.Count; k++)
            {
                if (labels[k].Alpha > 0)
                    labels[k].Text = LabelText.Substring((k % Columns) + first, Half.Length);
            }

            yield return Wait.Seconds(ScrollSeconds);
        }
    }

    private IEnumerator<Wait> TweenLetters()
    {
        var picked = new HashSet<Label>();
        while (true)
        {
            for (var i = 0; i < Picks; i++)
            {
                var label = Dice.Looks.Pick(labels);
                // A label drawn twice in a round isn't faded again once it has begun to show.
                if (picked.Add(label) || label.Alpha <= 0)
                    label.AlphaTo(Dim, FadeSeconds);
            }

            yield return Wait.Seconds(FadeSeconds);
            // Nothing waits for this fade, so the next picks come up while these go out.
            foreach (var label in picked)
                label.AlphaTo(0, FadeSeconds);
            picked.Clear();
        }
    }
}
