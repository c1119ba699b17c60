namespace FiveChairs.Screens;

// Whose turn it is.
public sealed partial class HUD
{
    private readonly Dictionary<Character, ActingLight> _lights = [];

    /// <summary>Marks whose turn it is; <paramref name="position"/> is a chair or a slot.</summary>
    public void PlayInitiative(int position, bool isPlayer)
    {
        TerrainEffectHud.CloseDescription();
        _acting?.EnableInitiativeHighlight(false);
        _acting = PortraitAt(position, isPlayer);
        _acting?.EnableInitiativeHighlight(true);
        Light(isPlayer ? [Party.Current.Players[position]] : [Formation.GetMonster(position), .. BattleManager.Instance?.Pace.Volley ?? []]);
    }

    public void HideInitiative(int position, bool isPlayer)
    {
        _acting?.EnableInitiativeHighlight(false);
        _acting = null;
        Light(BattleManager.Instance?.Pace.Volley.Skip(1) ?? []);
        PortraitAt(position, isPlayer)?.EnableInitiativeHighlight(false); // the number stays until the others are counted anew
    }

    // Those who act together stand in the light together.
    private void Light(IEnumerable<Character?> figures)
    {
        var lit = figures.OfType<Character>().ToHashSet();
        foreach (var (figure, light) in _lights.Where(entry => !lit.Contains(entry.Key)).ToList())
        {
            light.Destroy();
            _lights.Remove(figure);
        }

        foreach (var figure in lit.Where(figure => !_lights.ContainsKey(figure)))
        {
            if (ActingLight.On(figure) is { } light)
                _lights[figure] = light;
        }
    }

    private CharacterHUD? PortraitAt(int position, bool isPlayer) =>
        isPlayer ? PlayerHUDs.ElementAtOrDefault(position) : MonsterHUDs.ElementAtOrDefault(position);
}
