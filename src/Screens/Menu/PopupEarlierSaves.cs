/*
 * Puts two collections of saves side by side in a question, so that the player can compare them
 * before choosing. The static method with parameters builds the popup and opens it; the boxes come
 * from ExtraRows, which reads the two collections kept by the constructor.
 */
using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>An earlier installation left saves as well: yes takes them, no keeps those here.</summary>
public sealed class PopupEarlierSaves : PopupQuestion
{
    /// <summary>
    /// Both fields are set only after the base constructor has returned, so the rows that read them
    /// must not be built during it.
    /// </summary>
    private readonly SaveManager.SaveFileCollection _here;
    private readonly SaveManager.SaveFileCollection _earlier;

    private PopupEarlierSaves(SaveManager.SaveFileCollection here, SaveManager.SaveFileCollection earlier)
        : base(new()
        {
            Title = Texts.Current.Get("Android_LocalSave_Conflict_Title"),
            Message = Texts.Current.Get("Android_LocalSave_Conflict_Message"),
            OkButtonText = Texts.Current.Get("Android_LocalSave_Conflict_Current"),
            CancelButtonText = Texts.Current.Get("Android_LocalSave_Conflict_Original"),
            LargePanel = true,
            AcceptBackgroundClicks = false,
        }) => (_here, _earlier) = (here, earlier);

    public static PopupEarlierSaves Show(SaveManager.SaveFileCollection here, SaveManager.SaveFileCollection earlier) =>
        Open(new PopupEarlierSaves(here, earlier), "Panel-AndroidConflict");

    /// <summary>The question as it comes from <c>--earlier-saves</c>.</summary>
    [Setup("earlier-saves")]
    private static void Show()
    {
        Setups.Open("slots");
        var saves = SaveManager.Instance;
        // The order counts: gold is 1870 while CreateFalseSaves runs and 320 afterwards.
        saves.SharedSave.Gold = 1870;
        saves.CreateFalseSaves();
        saves.SharedSave.Gold = 320;
        ScreenHelper.Instance.Trigger(PanelStates.MainMenu);
        saves.Run(saves.PrintDatapaths());
    }

    protected override IEnumerable<Widget> ExtraRows(float width)
    {
        var row = new Sprite(Sprite.Empty, new Vector2(width, SaveInfo.Size.Y));
        AddBox("Android_LocalSave_Conflict_Earlier", _earlier, -1);
        AddBox("Android_LocalSave_Conflict_Here", _here, 1);
        yield return row;

        // The side is -1 for left and 1 for right. With a width of 300 the centres lie at -78 and
        // 78, a quarter of the width plus 3 from the middle.
        void AddBox(string heading, SaveManager.SaveFileCollection saves, int side)
        {
            // Room for both in a large window, with a gap between them.
            var box = row.Add(new SaveInfo { Scale = new(0.92f), Position = new(side * ((width / 4) + 3), 0), Heading = Texts.Current.Get(heading) });
            box.Show(saves.General, saves.Campaigns.Count);
        }
    }
}
