using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>What a set of saves holds, on a card to set beside another.</summary>
public sealed class SaveInfo : Component
{
    public static readonly Vector2 Size = new(150, 84);

    private readonly Line _heading = new() { FontSize = Skin.HeadingText, Position = new(0, 28), Size = new(Size.X - 8, 17), Depth = 1 };
    private readonly Line _date = new() { Position = new(0, 7), Size = new(Size.X - 8, 14), Depth = 1 };
    private readonly Line _numSaves = new() { Position = new(0, -9), Size = new(Size.X - 8, 14), Depth = 1 };
    private readonly Line _gold = new() { Position = new(0, -25), Size = new(Size.X - 8, 14), Depth = 1 };

    public SaveInfo()
    {
        Object.Attach(Skin.Frame(Skin.Row, Size.X, Size.Y));
        foreach (var line in (Line[])[_heading, _date, _numSaves, _gold])
            Add(line);
    }

    public string Heading { set => _heading.Text = value; }

    /// <summary>The shared record of the set.</summary>
    public void Show(SaveData.General general, int campaigns)
    {
        _date.Text = general.LastPlayedTime == default ? "" : LoadGameButton.DateOf(general.LastPlayedTime); // nobody has played yet
        _numSaves.Text = Texts.Current.Get("CloudSave_Conflict_SaveSlots", Texts.DefaultSheet, campaigns, SaveManager.CampaignSlotCount);
        _gold.Text = Texts.Current.Get("CloudSave_Conflict_Gold", parameters: Helper.GoldToHuman(general.Gold));
    }

    /// <summary>A set that may be another player's: no more than he needs to know it again.</summary>
    public void ShowStranger(SaveCopy copy)
    {
        Heading = copy.PlayerName.Length > 0 ? copy.PlayerName : Texts.Current.Get("Copies_Stranger");
        (_numSaves.Text, _gold.Text) = ("", "");
    }

    /// <summary>For the heading, beside other sets.</summary>
    public static string NewerOrOlder(bool isNewer) => isNewer
        ? $"[5A8956]{Texts.Current.Get("CloudSave_Conflict_Newer")}"
        : $"[8D2A3B]{Texts.Current.Get("CloudSave_Conflict_Older")}";

    /// <summary>Why there is nothing to show.</summary>
    public void ShowProblem(string key) => (_date.Text, _numSaves.Text, _gold.Text) = (Texts.Current.Get(key), "", "");
}
