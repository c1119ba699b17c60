using System.Numerics;

namespace FiveChairs.Screens;

// Here: the member eats, drinks and reads.
public abstract partial class DollScreen
{
    private Routine? _consuming;
    private Appetite? _appetite;

    private static bool IsInDungeon => Journey.Current.CurrentPlace is { IsDungeon: true };

    public void ConsumeItem(Item item)
    {
        if (CanConsume(item) && _consuming is not { IsDone: false })
            _consuming = Run(Consume(item));
    }

    /// <summary>After something was eaten.</summary>
    protected virtual void AfterConsuming() => DeselectItem();

    public virtual bool TakeDrop(SceneObject surface) => false;

    public virtual void FollowDrag(Item? item, Vector2 place) =>
        _appetite?.Follow(IsFood(item) ? item : null, place, isWanted: item is not null && Selected is { } member && !item.IsWastedOn(member));

    public void SendToWorkshop() => _appetite?.Say(Texts.Current.Get("Stash_ForWorkshop"));

    /// <summary>The figure takes what is dropped on it, and opens its mouth for what it could eat.</summary>
    protected void AddMouth(PortraitStage stage, float scale = 1)
    {
        var size = new Vector2(100, 96) * scale;
        var figure = stage.Add(new Sprite("", size) { Name = "Figure", Position = new(0, -4) });
        figure.Object.Attach(new HitBox(size));
        figure.Object.Attach(new StashItemDrag(this, SlotType.WATC, 0));
        _appetite = stage.Add(new Appetite(stage, scale));
    }

    internal static bool IsFood(Item? item) => CanConsume(item) && item!.UsableOutsideBattle; // only an item can be consumed

    // The dead only take what raises them, and the living anything else.
    private static bool CanConsume(Item? item) =>
        item is { ItemType: ItemType.Usable } && Selected is { } member
        && member.IsDead == item.GetIntAttribute(ItemAttributeType.Resurrect) > 0
        && (IsInDungeon || !item.GetBoolAttribute(ItemAttributeType.DungeonCamping));

    private IEnumerator<Wait> Consume(Item item)
    {
        if (!item.UsableOutsideBattle)
        {
            LanguageHelper.AlertItemUseNotPossible(item, out var title, out var message);
            yield return Wait.For(PopupAlert.Show(new() { Title = title, Message = message, ItemSpriteName = item.SpriteName }).Result);
            yield break;
        }

        if (Selected is not { } eater)
            yield break;
        LanguageHelper.QuestionUseItem(item, eater, out var asking, out var question, out var isWasted);
        var answer = PopupQuestion.Show(new() { Title = asking, Message = question, IsCareful = isWasted }).Result;
        yield return Wait.For(answer);
        // Meanwhile it may have gone, or somebody else may be looked at.
        if (!answer.Data || Selected is not { } member || !CanConsume(item) || !Bag.Current.ItemInventory.ContainsKey(item))
            yield break;
        GreatMoment.NewLevelBy(() => item.UseItem(member, member, showFX: true));
        _appetite?.Chew();
        _appetite?.Say(Appetite.EffectOf(item));
        UpdateStash();
        UpdatePlayer();
        AfterConsuming();
        if (!item.GetBoolAttribute(ItemAttributeType.DungeonCamping))
            yield break;
        GoBack();
        ScreenHelper.Instance.Trigger(PanelStates.Rest);
    }
}
