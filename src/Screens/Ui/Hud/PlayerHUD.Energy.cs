using System.Numerics;

namespace FiveChairs.Screens;

// Energy, and the cost of the skill that the player thinks about.
public sealed partial class PlayerHUD
{
    private readonly ProgressBar _energyLossHighlight;
    private readonly ProgressBar _healthLossHighlight;
    private Routine? _followingEnergy;

    // What changed below the dungeon's map was seen by nobody.
    public override void Activated()
    {
        if (CharacterRef is not PlayerCharacter member || Party.Current.Players[member.SeatIndex] != member)
            return;
        UpdateHealth(member, -1);
        UpdateMP(member);
    }

    public void UpdateMP(Character player)
    {
        if (!IsActiveInScene || player.IsDead)
            return;
        if (player.MpTarget < player.ShownMp)
            Flash(Energy, EnergyHighlight, Share(player.ShownMp, player.MaxMP), Share(player.MpTarget, player.MaxMP));
        Energy.Value = Share(player.ShownMp, player.MaxMP);
        if (player.ShownMp != player.MpTarget && _followingEnergy is not { IsDone: false })
            _followingEnergy = Run(FollowEnergy(player));
    }

    /// <summary>Marks what a skill would take, from health where that may stand in for energy.</summary>
    public void UpdateEnergyUsageIndicator(PlayerCharacter player, int manaCost)
    {
        UpdateValueLossIndicator(Energy, _energyLossHighlight, manaCost > player.ShownMp ? 1 : Share(manaCost, player.MaxMP));
        UpdateValueLossIndicator(Health, _healthLossHighlight, Share(player.HealthCostOf(manaCost), player.MaxHP));
    }

    /// <summary>Lays the highlight over the end of the filled stretch.</summary>
    /// <param name="value">Share of the full bar.</param>
    public static void UpdateValueLossIndicator(ProgressBar valueSlider, ProgressBar highlightSlider, float value)
    {
        highlightSlider.Active = value > 0 && valueSlider.Value > 0;
        if (!highlightSlider.Active)
            return;
        var lost = Math.Min(value, valueSlider.Value);
        highlightSlider.Value = lost;
        highlightSlider.Position = valueSlider.Position + new Vector2((valueSlider.Value - lost) * valueSlider.ForegroundWidth, 0);
    }

    public void EnableHighlights(bool enabled) => _energyLossHighlight.Active = _healthLossHighlight.Active = enabled;

    private IEnumerator<Wait> FollowEnergy(Character player)
    {
        while (player.IsAlive() && player.ShownMp != player.MpTarget)
        {
            Energy.Value = Share(player.ShownMp, player.MaxMP);
            yield return Wait.NextFrame;
        }

        Energy.Value = Share(player.ShownMp, player.MaxMP);
    }
}
