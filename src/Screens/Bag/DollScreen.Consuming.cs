namespace FiveChairs.Screens;

// Here: the member eats, drinks and reads.
public abstract partial class DollScreen
{
    private const float CloseMouthSeconds = 0.1f;

    private Routine? _consuming;

    /// <summary>Over the member's face.</summary>
    protected Sprite Mouth { get; } = new("mouth01") { Name = "Mouth", Depth = 5, Active = false };

    private static bool IsInDungeon => Journey.Current.CurrentPlace is { IsDungeon: true };

    public void ConsumeItem(Item item)
    {
        if (CanConsume(item) && _consuming is not { IsDone: false })
            _consuming = Run(Consume(item));
    }

    /// <summary>After something was eaten.</summary>
    protected virtual void AfterConsuming() => DeselectItem();

    /// <summary>The figure takes what is dropped on it, and opens its mouth for what it could eat.</summary>
    protected void AddMouth(PortraitStage stage)
    {
        var figure = stage.Add(new Sprite("", new(100, 96)) { Name = "Figure", Position = new(0, -4) });
        figure.Object.Attach(new HitBox(new(100, 96)));
        figure.Object.Attach(new StashItemDrag(this, SlotType.WATC, 0));
        Mouth.Object.Attach(new SpriteAnimation("mouth0", 6) { RealTime = true });
        (Mouth.Position, Mouth.Scale) = (new(0, -35), new(1.25f));
        stage.Add(Mouth);
    }

    // The dead only take what raises them, and the living anything else.
    private static bool CanConsume(Item? item) =>
        item is { ItemType: ItemType.Usable } && Selected is { } member
        && member.IsDead == item.GetIntAttribute(ItemAttributeType.Resurrect) > 0
        && (IsInDungeon || !item.GetBoolAttribute(ItemAttributeType.DungeonCamping));

    private IEnumerator<Wait> Consume(Item item)
    {
        if (!item.UsableOutsideBattle)
        {
            LanguageHelper.AlertItemUseNotPossible(out var title, out var message);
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
        item.UseItem(member, member, showFX: true);
        UpdateStash();
        UpdatePlayer();
        AfterConsuming();
        if (!item.GetBoolAttribute(ItemAttributeType.DungeonCamping))
            yield break;
        ScreenHelper.Instance.Trigger(PanelStates.Back);
        ScreenHelper.Instance.Trigger(PanelStates.Rest);
    }

    private void OpenMouth(bool isOpen)
    {
        if (isOpen == Mouth.Active && !isOpen)
            return;
        Mouth.StopAll();
        if (isOpen)
        {
            Mouth.Active = true;
            Mouth.Find<SpriteAnimation>()?.Restart();
            return;
        }

        Mouth.Find<SpriteAnimation>()?.Pause();
        Mouth.Picture = "mouth01";
        if (Mouth.IsActiveInScene)
            Mouth.Run(Close());
        else
            Mouth.Active = false;

        IEnumerator<Wait> Close()
        {
            yield return Wait.RealSeconds(CloseMouthSeconds);
            Mouth.Active = false;
        }
    }
}
