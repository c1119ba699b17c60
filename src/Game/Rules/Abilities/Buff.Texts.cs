namespace FiveChairs.Game;

public sealed partial class Buff
{
    private const string StatsSheet = "DynamicDescriptions";

    private static readonly Colour GainColour = new(0, 1, 0);
    private static readonly Colour LossColour = new(1, 0, 0);

    /// <summary>Tells over its bearer what is different from now on. What it does each turn is seen each turn.</summary>
    public void Announce()
    {
        if (ICombatLabels.Current is null || Target is not { } bearer)
            return;
        Tell(Aggro, "Threat");
        Tell(Attack, "WeaponDamage"); // spells and the like stay as they are
        Tell(DamageResistance, "ResistDamage");
        Tell(Critical, "Critical");
        Tell(Initiative, "Initiative");
        Tell(Hp, "ExtraHP");
        Tell(Mp, "ExtraMp");
        Tell(Body, "Body");
        Tell(Senses, "Senses");
        Tell(Mind, "Mind");

        void Tell(int change, string stat)
        {
            if (change != 0)
                bearer.ShowFloater(Texts.Current.Get($"Item_{stat}", StatsSheet, $"{change:+0;-0}"), 0, change > 0 ? GainColour : LossColour, useHalfBold: false, enableColorTween: false);
        }
    }
}
