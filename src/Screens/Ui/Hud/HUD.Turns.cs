namespace FiveChairs.Screens;

// Whose turn it is.
public sealed partial class HUD
{
    private ActingLight? _light;

    /// <summary>Marks whose turn it is; <paramref name="position"/> is a chair or a slot.</summary>
    public void PlayInitiative(int position, bool isPlayer)
    {
        TerrainEffectHud.CloseDescription();
        _acting?.EnableInitiativeHighlight(false);
        _acting = PortraitAt(position, isPlayer);
        _acting?.EnableInitiativeHighlight(true);
        Light(isPlayer ? Party.Current.Players[position] : Formation.GetMonster(position));
    }

    public void HideInitiative(int position, bool isPlayer)
    {
        _acting?.EnableInitiativeHighlight(false);
        _acting = null;
        Light(null);
        PortraitAt(position, isPlayer)?.EnableInitiativeHighlight(false); // the number stays until the others are counted anew
    }

    private void Light(Character? figure)
    {
        _light?.Destroy();
        _light = figure is null ? null : ActingLight.On(figure);
    }

    private CharacterHUD? PortraitAt(int position, bool isPlayer) =>
        isPlayer ? PlayerHUDs.ElementAtOrDefault(position) : MonsterHUDs.ElementAtOrDefault(position);
}
