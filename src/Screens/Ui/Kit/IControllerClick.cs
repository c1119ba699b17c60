namespace FiveChairs.Screens;

/// <summary>Something beside a button that takes the pad's confirm when the button itself has no click handler.</summary>
public interface IControllerClick
{
    void ControllerClick();
}
