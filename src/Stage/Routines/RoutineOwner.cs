namespace FiveChairs.Stage;

/// <summary>Whatever runs routines: each component, and plain things such as a skill in use.</summary>
public abstract class RoutineOwner
{
    internal int Running { get; set; }

    /// <summary>An owner that isn't in play starts no routine.</summary>
    protected virtual bool CanRun => true;

    /// <summary>Starts a routine: its first stretch runs inside this call.</summary>
    public Routine Run(IEnumerator<Wait> body)
    {
        var routine = new Routine(this, body);
        Running++;
        if (CanRun)
        {
            Scene.Current.Routines.Start(routine);
        }
        else
        {
            Log.Warning($"{this} isn't active, so it can't run {body.GetType().Name}");
            routine.Stop();
        }

        return routine;
    }

    public void StopAll()
    {
        if (Running > 0)
            Scene.Current.Routines.StopAll(this);
    }
}
