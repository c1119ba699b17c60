/*
 * Turns lines that carry a sign into actions at the table. Perform matches the sign exactly and
 * either acts at once, starts a routine that runs beside the talk, or returns a routine for the
 * caller to wait for. Null means there is nothing to wait for, which is also the answer to an
 * unknown sign.
 */
namespace FiveChairs.Screens;

// Lines that nobody says: they make the table do something.
public sealed partial class ChatManager
{
    private const float ClashShare = 0.33f;

    /// <returns>What the talk has to wait for, if anything.</returns>
    private IEnumerator<Wait>? Perform(Chat line)
    {
        switch (line.Sign)
        {
            case "[Hide]" or "[Show]":
                ShowSpeaker(line, line.Sign == "[Show]");
                break;
            case "[highlight-handbook]":
                if (StatusBar.Instance is { } bar)
                    Run(bar.HighlightPHB());
                break;
            case "[highlight-attack]":
                Run(ButtonHints.Current.Attack());
                break;
            case "[highlight-escape]":
                Run(ButtonHints.Current.Escape());
                break;
            case "[highlight-consumable]":
                Run(ButtonHints.Current.Consumable());
                break;
            case "[hlEnchanterBtn]":
                HighlightInMenu("Enchanter");
                break;
            case "[hlMapBtn]":
                HighlightInMenu("Map");
                break;
            case "[hlSearchBtn]":
                HighlightInMenu("Search");
                break;
            case "[hlStashBtn]":
                HighlightInMenu("Stash");
                break;
            case Chat.RaisesAll:
                Party.Current.AllPlayers.ForEach(static member => member.Resurrect(100));
                break;
            case "[ClashOfEditions]":
                return ClashOfEditions();
            case "[Shake]":
                return TableLayers.Tremble();
        }

        return null;
    }

    /// <summary>Two rulebooks disagree.</summary>
    private static IEnumerator<Wait> ClashOfEditions()
    {
        // As this is an iterator, the effect appears only once the routine is run. An effect of 3
        // seconds holds the talk for 0.99; with no effect, or a lifetime of 0, the routine ends at
        // once.
        if (IEffects.Current?.ShowOverTable("terrain-fx/clashofeditions", "") is { Lifetime: > 0 and var seconds })
            yield return Wait.Seconds(seconds * ClashShare);
    }

    /// <summary>
    /// For the master only the IsMasterEnabled flag changes, which RandomChat asks before he may
    /// remark. Other speakers than NPCLeft count as standing on the right. Hiding a dragon clears
    /// the middle instead of a side and brings back the background of the place.
    /// </summary>
    private static void ShowSpeaker(Chat line, bool shown)
    {
        var isLeft = line.Speaker == Speaker.NPCLeft;
        if (line.Speaker == Speaker.Master)
            GameManager.Instance.IsMasterEnabled = shown;
        else if (shown)
            NPCScreen.Instance?.ActivateNPC(isLeft, line.NPCSprite, !line.NPCSprite.Contains("npc", StringComparison.Ordinal));
        else
            NPCScreen.Instance?.HideNpc(isLeft, line.NPCSprite.Contains("dragon", StringComparison.Ordinal));
    }

    private static void HighlightInMenu(string button) =>
        ScreenHelper.Instance.GetScreen("Panel-Master")?.Child("Button-" + button)?.Find<MasterMenuButton>()?.Highlight = true;
}
