namespace FiveChairs.Screens;

/// <summary>Gives a label the look that the shown language has for its tag.</summary>
public sealed class ApplyLanguageMaterialOverride(string materialTag, Label? label = null) : Component, IOnLanguageChange
{
    public override void Activated() => OnLanguageChange();

    public void OnLanguageChange()
    {
        if ((label ?? Find<Label>()) is not { } target)
            return;
        var material = LanguageSupport.GetOverrideMaterial(materialTag);
        target.Outline = material is null ? null : Colour.Hex(material.Outline);
        if (material is not null)
            target.OutlineWidth = material.Width;
    }
}
