/*
 * Runs two effects that rewrite a label's text as time passes, and compares the marked-up text
 * after chosen waits. Both are attached to the label's object and must leave the text as they
 * found it.
 */
namespace FiveChairs.Game.Tests;

public class LetterTests
{
    private const string Text = "[icon_gold] [b]Go[/b]!";

    [Fact]
    public void A_typewriter_writes_letters_and_icons_and_begins_anew_when_told_to()
    {
        using var game = new TestGame();
        var label = game.Scene.Root.Add(Label.Of(Text));
        var writer = label.Object.Attach(new TypewriterEffect { LettersASecond = 10 });
        Assert.Equal("[00]" + Text, label.Text);
        // Ten letters a second make 1.5 in this time, so one is written. The icon counts as a
        // single letter, and the marker moves behind it as a whole.
        game.Advance(0.15f);
        Assert.Equal("[icon_gold][00] [b]Go[/b]!", label.Text);
        game.Advance(2.5f);
        Assert.Equal((Text, false), (label.Text, writer.IsWriting));

        writer.Restart();
        Assert.Equal("[00]" + Text, label.Text);
    }

    [Fact]
    public void A_light_runs_over_the_letters_and_leaves_the_text_as_it_was()
    {
        using var game = new TestGame();
        var label = game.Scene.Root.Add(Label.Of("Go!"));
        label.Object.Attach(new AnimateLabelHighlight());
        var seen = new HashSet<string>();
        for (var i = 0; i < 60; i++)
        {
            game.Frame();
            seen.Add(label.Text);
            Assert.Equal("Go!", label.PlainText);
        }

        // All three must have been seen, but others, such as the bare text, may be among them.
        Assert.Superset(new HashSet<string>(["[FFFFFF]G[-]o!", "G[FFFFFF]o[-]!", "Go[FFFFFF]![-]"]), seen);
        label.Active = false;
        Assert.Equal("Go!", label.Text);
    }
}
