namespace FiveChairs.Game;

// Whose turn it is.
public sealed partial class HUD
{
    /// <summary>Marks whose turn it is; <paramref name="position"/> is a chair or a slot.</summary>
    public void PlayInitiative(int position, bool isPlayer)
    {
        _acting?.EnableInitiativeHighlight(false);
        _acting = PortraitAt(position, isPlayer);
        _acting?.EnableInitiativeHighlight(true);
    }

    public void HideInitiative(int position, bool isPlayer)
    {
        _acting = null;
        if (isPlayer)
            PortraitAt(position, true)?.UpdateInitiativeNumber(-1, true, false);
        else
            PortraitAt(position, false)?.EnableInitiativeHighlight(false);
    }

    /// <summary>The menu may point at the acting member itself.</summary>
    public void PointAtActing(bool shown) => _acting?.InitiativeHighlight.Active = shown;

    private CharacterHUD? PortraitAt(int position, bool isPlayer) =>
        isPlayer ? PlayerHUDs.ElementAtOrDefault(position) : MonsterHUDs.ElementAtOrDefault(position);
}
