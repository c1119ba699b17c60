using System.Numerics;

namespace FiveChairs.Game;

/// <summary>Signs beside a button that tell a new player to press it.</summary>
public sealed partial class GameManager
{
    private const int Placements = 3;

    private static readonly Vector2 BesideButton = new(-19, -15);

    // Those that go when a scene ends.
    private readonly List<Effect> _buttonHighlights = [];

    public IEnumerator<Wait> HighlightAttack() => HighlightButton("Attack button", static button =>
        button.Child("Icon")?.Find<Sprite>()?.Picture == "battle_actions_barehand" ? "ui-fx/hl-attackbare" : "ui-fx/hl-attack");

    public IEnumerator<Wait> HighlightConsumable() => HighlightButton("UseItems button", static _ => "ui-fx/hl-consumable");

    public IEnumerator<Wait> HighlightEscape() => HighlightButton("Flee button", static _ => "ui-fx/hl-chicken");

    public IEnumerator<Wait> HighlightPoison() => Highlight("Poison (Condition)", static _ => "ui-fx/hl-poison", new(-6, -5), static _ => { });

    public IEnumerator<Wait> HighlightIndex()
    {
        if (FindVisible("PlayerSheet button") is { } button && PlaceSign(button, "ui-fx/hl-index", new(0, 12)) is { } sign)
            yield return Wait.Until(() => !sign.IsAlive());
    }

    public void DestroyTutorialButtonHighlights()
    {
        foreach (var sign in _buttonHighlights)
            sign.Destroy();
        _buttonHighlights.Clear();
    }

    public void HighlightMonsterInSlot(int index) => MonsterManager.HighlightMonsterInSlot(index);

    public void RemoveHighlightMonsterInSlot(int index) => MonsterManager.RemoveHighlightMonsterInSlot(index);

    private static SceneObject? FindVisible(string name) => Scene.Current.Root.FindNamed(name, hiddenToo: false);

    private static Effect? PlaceSign(SceneObject button, string effect, Vector2 place)
    {
        if (MediaLibrary.GetEffectByName(effect)?.Copy() is not { } sign)
            return null;
        sign.Position = place;
        button.Add(sign);
        return sign;
    }

    private IEnumerator<Wait> HighlightButton(string name, Func<SceneObject, string> effect) =>
        Highlight(name, effect, BesideButton, _buttonHighlights.Add);

    // The menu may be built anew while the player thinks; the sign then comes back.
    private static IEnumerator<Wait> Highlight(string name, Func<SceneObject, string> effect, Vector2 place, Action<Effect> placed)
    {
        yield return Wait.Until(() => FindVisible(name) is not null);
        for (var i = 0; i < Placements; i++)
        {
            if (FindVisible(name) is not { } button || PlaceSign(button, effect(button), place) is not { } sign)
                yield break;
            placed(sign);
            yield return Wait.Until(() => !sign.IsAlive());
        }
    }
}
