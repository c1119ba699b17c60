namespace FiveChairs.Screens;

/// <summary>Gives the label on its object a localised text between two fixed ones, such as a button's icon before its caption.</summary>
public sealed class LabelLocalization(string key, string sheet = Texts.DefaultSheet) : Component, IOnLanguageChange
{
    public string Key => key;

    public string Sheet => sheet;

    public string BeforeAddition { get; init; } = "";

    public string AfterAddition { get; init; } = "";

    public override void Start() => OnLanguageChange();

    public void OnLanguageChange() => Find<Label>()?.Text = BeforeAddition + Texts.Current.Get(key, sheet) + AfterAddition;
}
