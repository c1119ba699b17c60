namespace FiveChairs.Screens;

/// <summary>Calls methods of a screen when the mouse comes over a button and when it leaves.</summary>
public static class Hovers
{
    public static void Bind(SimpleButton button, Component target, string enter, string leave, int index)
    {
        var (entered, left) = (Handler(enter), Handler(leave));
        button.Collider?.Hovered += over => (over ? entered : left)?.Run();

        NamedHandler? Handler(string method) =>
            method.Length == 0 ? null : new(target, method, new DelegateDataHolder { IntParamValue = index });
    }
}
