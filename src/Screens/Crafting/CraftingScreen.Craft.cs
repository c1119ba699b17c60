/*
 * Carries one crafting attempt from the press of the button to the finished thing on the bench.
 * StartCrafting checks parts, room and gold, asks the player and passes the parts to Craft, which
 * has the workshop make the thing at once and hands the outcome to CraftingAnimation. The
 * animation decides nothing; it shows the outcome and swaps the parts for it at the end. The two
 * routine fields tell the rest of the screen when to refuse input.
 */
using System.Numerics;

namespace FiveChairs.Screens;

// The work itself is done before its animation begins: whatever happens then, nothing is lost.
public sealed partial class CraftingScreen
{
    private const float AppearSeconds = 0.06f;
    private const float SlideSeconds = 0.5f;
    private const float SlideStep = 0.1f;
    private const float BurstSeconds = 0.35f;

    /// <summary>
    /// Not null from Craft until the bench has been emptied; meanwhile parts can be neither laid
    /// down nor taken back, and UpdateButton keeps the button off.
    /// </summary>
    private Routine? _craftingAnimation;
    private Routine? _attempt;

    private IEnumerator<Wait> StartCrafting()
    {
        var ingredients = Ingredients;
        if (ingredients.Count < Workshop.FewestParts)
            yield break;
        if (!Workshop.HasRoomFor(ingredients))
        {
            PopupAlert.Show(new()
            {
                Title = Texts.Current.Get("Crafting_NoRoomForItem_Title"),
                Message = Texts.Current.Get("Crafting_NoRoomForItem_Text"),
            });
            yield break;
        }

        if (!Purse.Current.CanAfford(Workshop.Cost))
        {
            Helper.ShowGetMoreGoldQuestion(Texts.Current.Get("Crafting_OutOfGold"));
            yield break;
        }

        var question = Texts.Current.Get("Crafting_PayForCraft_Text", parameters: Workshop.Cost);
        // A warning forbids nothing: it stands above the price question and makes the popup
        // careful, as a precious part does too. If both warnings apply, the enchantment's is
        // shown.
        var warning = Workshop.IsEnchantedInVain(ingredients) ? Texts.Current.Get("Crafting_NoVerseSticks")
            : Workshop.BuiltInVain(ingredients) is { } piece ? Texts.Current.Get("Crafting_BuiltInVain", parameters: piece.TranslatedName)
            : "";
        var answer = PopupQuestion.Show(new()
        {
            Title = Texts.Current.Get("Crafting_PayForCraft_Title"),
            Message = warning.Length > 0 ? $"{warning}\n{question}" : question,
            IsCareful = warning.Length > 0 || ingredients.Exists(static part => part.IsPrecious),
        }).Result;
        yield return Wait.For(answer);
        if (answer.Data)
            Craft(ingredients);
    }

    private void Craft(List<Item> ingredients)
    {
        if (Workshop.Make(ingredients) is { } work)
            _craftingAnimation = Run(CraftingAnimation(work));
    }

    private IEnumerator<Wait> CraftingAnimation(Work work)
    {
        MediaLibrary.PlayAudio("craft-item");
        _craftButton?.IsEnabled = false;
        var goal = _resultSlot.Object.ScenePosition;
        // Later places slide faster: 0.5 s, 0.4 s, 0.3 s. The time would reach zero at i = 5.
        for (var i = 0; i < Workshop.MostParts; i++)
        {
            var icon = _craftSlots[i].Foreground.Object;
            // The goal is in scene coordinates, while MoveTo works in those of the icon's parent.
            icon.MoveTo(icon.Parent?.FromScene(goal) ?? default, SlideSeconds - (SlideStep * i), realTime: true);
        }

        _hammer.Object.RotateTo(50, SlideSeconds / 2, realTime: true);
        // The waits add up to 0.25 + 0.125 + 0.125 = 0.5 s, which is what the first part needs, so
        // the slots are emptied just as it arrives.
        yield return Wait.RealSeconds(SlideSeconds / 2);
        _hammer.Object.RotateTo(0, SlideSeconds / 4, Ease.BackOut, realTime: true);
        yield return Wait.RealSeconds(SlideSeconds / 4);
        Burst(goal);
        yield return Wait.RealSeconds(SlideSeconds / 4);
        // This clears the result as well, so the new one has to be set after it.
        EmptySlots();
        (_crafted, _craftedGoodie) = (work.Item, work.Piece);
        _craftingAnimation = null; // the bench can be used again
        RestoreSlotPositions();
        BuildRecipes();
        UpdateCraftTab();
        if (work.HasFailed)
        {
            yield return Wait.For(PopupAlert.Show(new()
            {
                Title = Texts.Current.Get("Crafting_Failed_Title"),
                Message = Texts.Current.Get("Crafting_Failed_Text"),
                ItemSpriteName = "crafting_failed_icon",
            }).Result);
        }
        else
        {
            _resultSlot.Pop();
            SetSelectedSlot(ResultSlot);
        }

        ControllerSelector.Instance.Reset();
    }

    private void RestoreSlotPositions()
    {
        // Tweens stop first, or a slide still under way would move the icon again after its reset.
        foreach (var slot in _craftSlots)
        {
            slot.Foreground.Object.StopTweens();
            slot.Foreground.Position = default;
        }

        _hammer.Object.StopTweens();
        _hammer.Object.Rotation = 0;
    }

    // The parts arrive one after the other.
    private static void Appear(SlotRefHelper slot, int index)
    {
        slot.Foreground.Object.StopTweens();
        slot.Foreground.Scale = new(0.01f);
        slot.Foreground.Object.ScaleTo(Vector2.One, 0.15f, Ease.BackOut, realTime: true, delay: index * AppearSeconds);
    }

    private void Burst(Vector2 place)
    {
        // The sparks leave about 25.7 degrees apart and fly 28, 37 or 46 far in turn; each is
        // destroyed once it has faded.
        for (var i = 0; i < 14; i++)
        {
            var angle = i * MathF.Tau / 14;
            var spark = _root.Add(new Sprite("spark", new(12, 12)) { Name = "Spark", Depth = 8, Colour = i % 2 == 0 ? Skin.Gold : Skin.Paper });
            spark.Object.ScenePosition = place;
            spark.Object.MoveBy(new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (28 + (i % 3 * 9)), BurstSeconds, realTime: true);
            spark.AlphaTo(0, BurstSeconds).Landed = spark.Destroy;
        }
    }
}
