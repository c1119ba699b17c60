/*
 * Lets the menu run for three frames without a window and collects the pictures of the sprites in
 * its panels. Each must lie on a page marked IsPlain.
 */
using FiveChairs.Game;
using FiveChairs.Stage;

namespace FiveChairs.Tour;

public sealed class MenuPicturesTests
{
    [Fact]
    public void Menu_waits_for_no_packed_picture()
    {
        var data = Path.Combine(AppContext.BaseDirectory, "menu"); // it goes on writing there for a moment
        var content = Path.Combine(Path.GetDirectoryName(Player.ProgramPath)!, "content");
        var scene = new Scene(new Dice(1));
        try
        {
            GameStart.Build(scene, new GameFiles(content, data, Atlas.Read(Path.Combine(content, "art")), new TextFolder(Path.Combine(content, "texts"))));
            for (var frame = 0; frame < 3; frame++)
                scene.Frame(1 / 60f);

            // Only what stands in a panel after these frames is checked; sprites without a picture
            // fall out with the last OfType.
            var sprites = Panels.Current.All.SelectMany(panel => panel.Widgets).OfType<Sprite>().Select(sprite => sprite.Data).OfType<SpriteData>().ToList();
            // Proves that the menu was really built, since an empty list would satisfy the check
            // below.
            Assert.Contains(sprites, sprite => sprite.Name == "ui-logo");
            // One that is missing belongs into content/art/menu.txt.
            Assert.Empty(sprites.Where(sprite => !sprite.Page.IsPlain).Select(sprite => sprite.Name).Distinct());
        }
        finally
        {
            // Also when a check fails, so the scene doesn't stay open for later tests.
            scene.Close();
        }
    }
}
