namespace FiveChairs.Screens;

/// <summary>Shows that the game waits for something, as long as anybody does. Whoever enables it releases it, whatever happens.</summary>
public sealed class LoadingIndicator
{
    private const string PanelName = "Panel-LoadingIndicator";

    private readonly HashSet<object> _activeRequests = new(ReferenceEqualityComparer.Instance);

    private static LoadingIndicator Current => Scene.Current.Find<LoadingIndicator>() ?? Scene.Current.Provide(new LoadingIndicator());

    public static bool IsShown => Scene.Current.Find<LoadingIndicator>() is { _activeRequests.Count: > 0 };

    public static void Enable(object sender)
    {
        Current._activeRequests.Add(sender);
        ScreenHelper.Instance.GetScreen(PanelName)?.Active = true;
    }

    public static void Release(object sender)
    {
        Current._activeRequests.Remove(sender);
        if (Current._activeRequests.Count == 0)
            ScreenHelper.Instance.GetScreen(PanelName)?.Active = false;
    }
}
