namespace FiveChairs.Screens;

/// <summary>The faces of buttons. Green goes on, blue chooses, brown goes back, red destroys or refuses, yellow pays.</summary>
public static class ButtonLook
{
    public const string Green = "window_button_green";
    public const string Blue = "window_button_blue";
    public const string Brown = "window_button_brown";
    public const string Red = "window_button_red";
    public const string Yellow = "window_button_yellow";
}
