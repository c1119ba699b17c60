/*
 * Puts a condition's picture, hit box, explanation and button on one object, all in the
 * constructor, so a changed amount needs a new icon.
 */
namespace FiveChairs.Screens;

/// <summary>A condition on the character sheet; one that costs health has the amount below it.</summary>
public sealed class ConditionIcon : Component
{
    public const float Side = 20;

    public ConditionIcon(Condition condition, int damage)
    {
        Name = $"{condition.Type}";
        IsDamaging = Condition.IsDamagingType(condition.Type);
        Object.Attach(new Sprite(condition.Sprite, new(Side, Side)));
        Object.Attach(new HitBox());
        Object.Attach(new LocalisationKey { KeyTitle = condition.ConditionNameKey, Key = condition.ConditionDescriptionKey });
        Button = Object.Attach(new SimpleButton());
        // For a type that costs no health, the damage passed in is ignored.
        if (IsDamaging)
            Add(new Line { Text = $"{damage}", FontSize = Skin.SmallText, Position = new(0, -8), Depth = 1 }.OnPicture());
    }

    public SimpleButton Button { get; }

    public bool IsDamaging { get; }
}
