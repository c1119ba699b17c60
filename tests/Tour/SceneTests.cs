/*
 * Starts the real program once per set-up, "empty" left out, and has it save a picture. A scene
 * passes when the player recorded no errors and the picture file is larger than one that shows
 * next to nothing.
 */
using FiveChairs.Screens;

namespace FiveChairs.Tour;

/// <summary>Opens every set-up in the real program and leaves a picture of it.</summary>
public sealed class SceneTests(HiddenScreen screen) : IClassFixture<HiddenScreen>
{
    private const int EmptyPictureBytes = 50_000;

    public static TheoryData<string> Scenes => [.. Setups.Names.Where(static name => name != "empty")];

    [Theory]
    [MemberData(nameof(Scenes))]
    public void Scene_can_be_opened_and_seen(string name)
    {
        var picture = Path.Combine(Player.Pictures, $"scene-{name}.png");
        // A picture left by an earlier run would otherwise pass the size check even if this run
        // wrote none.
        File.Delete(picture);
        using var player = new Player(screen, "--scene", name, "--seconds", "4", "--picture", picture);
        player.End();
        Assert.Empty(player.Errors);
        Assert.True(new FileInfo(picture).Length > EmptyPictureBytes, $"{picture} shows next to nothing.");
    }
}
