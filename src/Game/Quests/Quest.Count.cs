namespace FiveChairs.Game;

// Quests that are done when there is enough of something.
public sealed partial class Quest
{
    /// <summary>How many of <see cref="HowMany"/> are done.</summary>
    public int CurrentHowMany
    {
        get;
        set
        {
            var isNew = field != Math.Min(value, HowMany);
            field = Math.Min(value, HowMany);
            if (isNew && IsHalfway)
                QuestAlert = true;
        }
    }

    /// <summary>Half is done, and something happens on the way: one of those that are still wanted comes by itself.</summary>
    private bool IsHalfway => QuestState == QuestState.Started && InitialChatOver && NeedsMore && HowMany > 2 && CurrentHowMany >= HowMany / 2
        && !HalfwayOver && Texts.Current.Has($"{Name}_Halfway", Sheet);

    /// <summary>That has happened.</summary>
    public bool HalfwayOver { get; set; }

    public int RemainingObjectives => HowMany - CurrentHowMany;

    /// <summary>There isn't enough yet.</summary>
    public bool NeedsMore => Kind.IsCounted && RemainingObjectives > 0;

    public Item? Item => GameLibrary.Instance.FindItem(What);

    /// <summary>What the party has to make now.</summary>
    public Item? ItemToMake => QuestState == QuestState.Started ? Kind.WorkOf(this) : null;

    /// <summary>How many of this the party still has to buy or find for it, perhaps as parts of what it has to make.</summary>
    public int CountMissing(Item thing)
    {
        if (QuestState != QuestState.Started || !Kind.IsCarried || !NeedsMore)
            return 0;
        // The workshop also takes parts from the stash.
        return Math.Max(0, ItemToMake is { } made
            ? (CraftRecipeStorage.Instance.GetKnownRecipe(made)?.Ingredients.Count(part => part == thing) ?? 0) - Workshop.CountOwned(thing)
            : thing == Item ? HowMany - Bag.Current.ItemInventory.GetValueOrDefault(thing) : 0);
    }

    /// <summary>One such thing that is for sale here.</summary>
    public Item? MissingForSale => Shop.Goods.Keys.FirstOrDefault(thing => CountMissing(thing) > 0);

    /// <summary>Whether this is one of those to be slain.</summary>
    public bool Wants(Character monster) => Kind.Wants(this, monster);

    /// <summary>Whether it is one of those, or may have what is wanted.</summary>
    public bool IsHunted(Character monster) => Wants(monster) || Kind.Searches(this, monster);

    /// <summary>Counts again what the party carries of the thing that it wants.</summary>
    public void UpdateCollectibleCount() => Kind.Recount(this);

    /// <summary>Notices in each frame whether there is enough by now.</summary>
    public void CheckCount()
    {
        if (QuestState != QuestState.Started || !InitialChatOver || !Kind.IsCounted || NeedsMore)
            return;
        if (Kind.IsCarried && IsAtDeliveryPlace && FollowUpName.Length > 0)
            QuestCompleteAndDelivered();
        else
            QuestState = QuestState.Completed;
    }
}
