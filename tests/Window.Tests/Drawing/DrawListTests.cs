/*
 * Checks how many rectangles two draw lists have in common from their start, asking in both
 * directions since the answer must not depend on which list is asked. List builds them from short
 * strings.
 */
using Microsoft.Xna.Framework;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window.Tests;

public class DrawListTests
{
    // Each letter is a rectangle at its own place; a new clip region begins at each bar.
    [Theory]
    [InlineData("abc", "abc", 3)]
    [InlineData("abc", "abd", 2)]
    [InlineData("abc", "ab", 2)]
    [InlineData("ab", "abc", 2)]
    [InlineData("ab|c", "ab|c", 3)]
    [InlineData("ab|c", "abc", 2)]
    [InlineData("a|bc", "ab|c", 1)]
    [InlineData("abc", "", 0)]
    public void Lists_are_alike_up_to_the_first_difference(string one, string other, int same)
    {
        Assert.Equal(same, List(one).SameAs(List(other)));
        Assert.Equal(same, List(other).SameAs(List(one)));
    }

    /// <summary>
    /// The letter's character code is its x position, so different letters differ. Each bar sets a
    /// clip of a new height, so "a|bc" and "ab|c" share just the a: their b lies in different
    /// clips.
    /// </summary>
    private static DrawList List(string rectangles)
    {
        var list = new DrawList();
        var region = 0;
        foreach (var letter in rectangles)
        {
            if (letter == '|')
                list.Clip(new Rectangle(0, 0, 0, ++region));
            else
                list.Add(null!).Fill(new VertexPositionColorTexture(new(letter, 0, 0), Color.White, default)); // textures need a window
        }
        return list;
    }
}
