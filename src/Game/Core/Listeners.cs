namespace FiveChairs.Game;

/// <summary>Class-wide events have listeners that don't know each other: one that fails must not cost the others the news.</summary>
public static class Listeners
{
    extension<T>(T? listeners)
        where T : Delegate
    {
        /// <summary>Calls one listener after the other: <c>DiceRolled.Tell(listener => listener(face))</c>.</summary>
        public void Tell(Action<T> call)
        {
            foreach (var listener in Delegate.EnumerateInvocationList(listeners))
            {
                try
                {
                    call(listener);
                }
                catch (Exception error)
                {
                    Log.Error($"{listener.Method.DeclaringType?.Name}.{listener.Method.Name} failed at an event", error);
                }
            }
        }
    }
}
