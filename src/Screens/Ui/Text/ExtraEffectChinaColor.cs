namespace FiveChairs.Screens;

/// <summary>Colours the label on its object: black in Chinese, yellow in every other language.</summary>
public sealed class ExtraEffectChinaColor : Component
{
    private static readonly Colour Yellow = Colour.Hex("FFE300");

    public override void Activated() =>
        Find<Label>()?.Colour = Texts.Current.Language == Language.Chinese ? Colour.Black : Yellow;
}
