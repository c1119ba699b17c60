namespace FiveChairs.Screens;

/// <summary>Lets the typewriter beside it begin anew each time it has finished.</summary>
public sealed class RestartTypeWriterEffect : Component
{
    private TypewriterEffect Writer => field ??= Get<TypewriterEffect>();

    public override void Activated() => Writer.Finished += StartAgain;

    public override void Deactivated()
    {
        Writer.Finished -= StartAgain;
        Writer.Finish();
    }

    // In the next frame: the whole text is seen for a moment.
    private void StartAgain() => this.AfterFrames(Writer.Restart, 0);
}
