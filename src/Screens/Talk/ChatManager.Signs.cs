namespace FiveChairs.Screens;

// Lines that nobody says: they make the table do something.
public sealed partial class ChatManager
{
    /// <returns>What the talk has to wait for, if anything.</returns>
    private IEnumerator<Wait>? Perform(Chat line)
    {
        var session = GameManager.Instance;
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
            case "[ResurrectAll]":
                Party.Current.AllPlayers.ForEach(static member => member.Resurrect(100));
                break;
            case "[ClashOfEditions]":
                return session.ClashOfEditions();
            case "[Shake]":
                return session.Shake();
        }

        return null;
    }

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
