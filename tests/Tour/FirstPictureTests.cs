namespace FiveChairs.Tour;

public sealed class FirstPictureTests
{
    [Fact]
    public void The_first_picture_lies_where_all_others_do()
    {
        using var screen = new HiddenScreen();
        using var player = new Player(screen, "--probe");
        var first = screen.WaitForCorner();
        player.Reach("MainMenu").Read();
        Assert.Equal(screen.WaitForCorner(), first);
    }
}
