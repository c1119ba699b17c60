/*
 * Checks that KeyOf turns the window's key codes into the game's keys, and gives None for codes it
 * has no key for.
 */
namespace FiveChairs.Window.Tests;

public class KeyboardTests
{
    /// <summary>
    /// This bit marks codes that give a key's place on the keyboard instead of its character, as
    /// SDL does: with 58 it is F1.
    /// </summary>
    private const int Place = 1 << 30;

    [Theory]
    [InlineData('a', Key.A)]
    [InlineData(13, Key.Enter)]
    [InlineData(27, Key.Escape)]
    [InlineData(0xE4, Key.None)] // a letter that the game has no key for
    [InlineData(Place | 58, Key.F1)]
    [InlineData(Place | 69, Key.F12)]
    [InlineData(Place | 79, Key.Right)]
    [InlineData(Place | 82, Key.Up)]
    [InlineData(Place | 89, Key.Pad1)]
    [InlineData(Place | 98, Key.Pad0)]
    [InlineData(Place | 231, Key.RightCommand)]
    [InlineData(Place | 300, Key.None)]
    public void Window_code_names_the_key(int code, Key key) => Assert.Equal(key, Keyboard.KeyOf(code));
}
