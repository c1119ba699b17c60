/*
 * Starts the game from the command line and turns each outcome into an exit code. One-off commands
 * (help, check, sound, empty window) return before settings are gathered; otherwise it locks the
 * data folder, starts loading and runs the window until it closes. Exceptions inside the try reach
 * one catch, which picks message and code, and the finally removes a temporary folder. The helpers
 * below read settings and isPlayed, so these get usable values before anything can fail.
 */
using System.Runtime.InteropServices;
using FiveChairs.Game;
using FiveChairs.Screens;
using FiveChairs.Stage;
using FiveChairs.Window;
using Microsoft.Xna.Framework.Graphics;

Terminal.Attach();
if (args is ["--help" or "-h", ..])
{
    Console.WriteLine(Launch.Usage);
    return 0;
}

var content = Path.Combine(AppContext.BaseDirectory, "content");
var settings = new Settings();
string? passing = null;
var isPlayed = false;
var isClosing = false;
try
{
    // At most one word may follow: "--check xx" gives only = ["xx"], while two or more fail the
    // pattern and go on to Launch.Gather like other arguments.
    if (args is ["--check", .. { Length: < 2 } only])
        return Check(content, only is [var code] ? Launch.LanguageOf(code) : null);
    if (args is ["--sound", var clip, "--to", var file])
    {
        SoundFile.Write(new(Path.Combine(content, "audio")), clip, file);
        return 0;
    }
    if (args is ["--empty-window", ..])
    {
        using var empty = new EmptyWindow();
        empty.Run();
        return 0;
    }
    settings = Launch.Gather(DataFolder.Find(), args);
    if (settings.Has("log"))
        Log.IdsToLog = settings.GetText("log").Split(',', StringSplitOptions.TrimEntries);
    var launch = Launch.Read(settings);
    // A set-up must not depend on the player's saves, nor change them.
    passing = launch.HasFixedChance ? Directory.CreateTempSubdirectory("five-chairs-").FullName : null;
    // Stays false until here, so an earlier failure, such as a bad argument, goes to standard
    // error alone, without a crash report or Sdl.Tell.
    isPlayed = passing is null && !launch.IsProbed;
    SaveCipher.FromSettings(settings); // a wrong key is told at once
    Memory.KeepLargeThingsApart();
    Memory.LeaveForLater();
    // Disposed in reverse order: the window goes first, then this lock, and both before the
    // finally deletes a temporary folder.
    using var folder = new FolderLock(passing ?? DataFolder.Find());
    if (!folder.TryTake())
        return Fail(4, InPlayersLanguage("Error_OpenAlready"));
    Sdl.OutliveMissingDriver();
    var loading = new Loading(content); // before the window, which takes the system a while
    using var window = new PlayWindow(launch, settings, loading, content, passing ?? DataFolder.Find());
    // At logout, and by Ctrl+C: everything is saved, as when the player closes the window.
    using var loggedOut = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
    using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
    using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);
    window.Run();
    return 0;

    // The first signal sets Cancel to true, which keeps the process alive while Run winds down. A
    // second finds isClosing set, leaves Cancel false, and the system's default action ends the
    // process.
    void Close(PosixSignalContext signal)
    {
        // Whoever insists ends it at once.
        signal.Cancel = !isClosing;
        isClosing = true;
        window.Exit();
    }
}
catch (Exception error)
{
    // The order matters: the narrower graphics cases must precede the general one. An
    // ArgumentException that names a parameter doesn't match the second arm and ends as code 5,
    // with its stack trace.
    return error switch
    {
        InvalidDataException or DllNotFoundException =>
            Fail(2, $"Five Chairs can't start: its own files are incomplete or damaged. Please install it anew.\n\n{error.Message}"),
        ArgumentException { ParamName: null } or IOException or UnauthorizedAccessException => Fail(2, error.Message),
        NoSuitableGraphicsDeviceException { Message: PlayWindow.NoDisplay } => Fail(3, InPlayersLanguage("Error_NoDisplay")),
        NoSuitableGraphicsDeviceException when OperatingSystem.IsLinux() =>
            Fail(3, $"{InPlayersLanguage("Error_NoOpenGL")}\n{InPlayersLanguage("Error_NoOpenGL_Linux")}", error.Message),
        NoSuitableGraphicsDeviceException => Fail(3, InPlayersLanguage("Error_NoOpenGL"), error.Message),
        _ => Fail(5, $"Five Chairs has to end, because of a fault in it: {error.Message}{ReportOn(error)}", error.StackTrace),
    };
}
finally
{
    // Null means the player's own data folder was in use, which must not be deleted.
    if (passing is not null)
        TakeAway(passing);
}

// What ends early may still be writing: then the folder isn't empty at the first attempt.
static void TakeAway(string folder)
{
    // A failed attempt is swallowed, because an exception leaving the finally would replace the
    // exit code already chosen.
    for (var attempt = 0; attempt < 3 && Directory.Exists(folder); attempt++)
    {
        try
        {
            Directory.Delete(folder, recursive: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // Left behind, it harms nobody.
        }
    }
}

// Reads the texts anew at each call, so it works even when the window was never made. Without a
// language from saves or settings, the system's preferred ones decide.
string InPlayersLanguage(string key)
{
    var language = SaveManager.LanguageOf(new FolderDisk(DataFolder.Find()), settings) ?? Language.FirstSpoken(Sdl.PreferredLanguages());
    return Markup.BreakLines(new Texts(new(Path.Combine(content, "texts"))) { Language = language }.Get(key));
}

string ReportOn(Exception error) => isPlayed ? CrashReport.Write(DataFolder.Find(), error) : "";

// Hands the code back so that callers can return it directly; the trace goes only to standard
// error.
int Fail(int code, string message, string? trace = null)
{
    Console.Error.WriteLine(message);
    if (trace is not null)
        Console.Error.WriteLine(trace);
    if (isPlayed)
        Sdl.Tell(message);
    return code;
}

// Of one language it names every line that wants work, of the others how many there are.
static int Check(string content, Language? only)
{
    var pictures = Atlas.Read(Path.Combine(content, "art"));
    _ = new Scene();
    var problems = GameCheck.Run(content, name => pictures.Find(name) is not null);
    foreach (var problem in problems)
        Console.Error.WriteLine(problem);
    var texts = new TextFolder(Path.Combine(content, "texts"));
    var font = new ScreenFont(pictures, Path.Combine(content, "fonts"));
    foreach (var language in only is null ? Language.All.Skip(1) : [only])
    {
        var check = new TranslationCheck(texts, language, font.Has);
        if (only is not null)
            check.All.ToList().ForEach(line => Console.WriteLine(line.AsWritten(content)));
        Console.WriteLine(check.Summary);
    }

    // Only the problems from GameCheck decide the code; untranslated lines are printed but still
    // give 0.
    return problems.Count == 0 ? 0 : 1;
}
