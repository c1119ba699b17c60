/*
 * Builds the real menu from the content beside the built game, without a window, and checks that
 * its pictures all lie on pages marked IsQuick. A second test weighs the art folder.
 */
using FiveChairs.Game;
using FiveChairs.Screens;
using FiveChairs.Stage;

namespace FiveChairs.Tour;

public sealed class BakedPicturesTests
{
    private const double MostMegabytes = 90; // of 120 for the whole game

    private static readonly string Content = Path.Combine(Path.GetDirectoryName(Player.ProgramPath)!, "content");

    [Fact]
    public void Menu_waits_for_no_packed_picture()
    {
        var data = Path.Combine(AppContext.BaseDirectory, "menu"); // it goes on writing there for a moment
        var scene = new Scene(new Dice(1));
        try
        {
            GameStart.Build(scene, new GameFiles(Content, data, Atlas.Read(Path.Combine(Content, "art")), new TextFolder(Path.Combine(Content, "texts"))));
            // A few frames, so that the menu can put up its panels before they are searched.
            for (var frame = 0; frame < 3; frame++)
                scene.Frame(1 / 60f);

            // OfType also drops null, that is, sprites without a picture.
            var sprites = Panels.Current.All.SelectMany(panel => panel.Widgets).OfType<Sprite>().Select(sprite => sprite.Data).OfType<SpriteData>().ToList();
            // Without this, a menu that shows nothing would pass the next check.
            Assert.Contains(sprites, sprite => sprite.Name == "ui-logo");
            // One that is missing belongs into content/art/menu.txt.
            Assert.Empty(sprites.Where(sprite => !sprite.Page.IsQuick).Select(sprite => sprite.Name).Distinct());
        }
        finally
        {
            scene.Close();
        }
    }

    /// <summary>
    /// The lower limit of 1 MB catches an art folder that is nearly empty.
    /// </summary>
    [Fact]
    public void All_pictures_leave_room_for_the_rest_of_the_game() =>
        Assert.InRange(new DirectoryInfo(Path.Combine(Content, "art")).EnumerateFiles().Sum(file => file.Length) / 1e6, 1, MostMegabytes);
}
