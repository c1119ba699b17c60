namespace FiveChairs.Screens;

/// <summary>Shows another tip each time that its screen is opened.</summary>
/// <param name="tips">Text keys.</param>
public sealed class ScreenTips(Label label, params IReadOnlyList<string> tips) : Component
{
    private int _index = Dice.Looks.Next(0, tips.Count);

    public override void Activated()
    {
        _index = (_index + 1) % tips.Count;
        label.Key = tips[_index];
    }
}
