namespace FiveChairs.Game;

/// <summary>Lets numbers and words rise from the fighters.</summary>
public sealed class CombatLabels : ICombatLabels
{
    public void Show(Character character, FloaterInfo floater) => Helper.CombatLabelEffect(
        floater.Text, floater.UseHalfBold, floater.EnableColorTween, character.Object.ScenePosition, character.LocalFXPos, floater.Color);
}
