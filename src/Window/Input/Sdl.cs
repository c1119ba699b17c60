using System.Reflection;
using System.Runtime.InteropServices;

namespace FiveChairs.Window;

/// <summary>What the window library can do beyond MonoGame's own classes.</summary>
internal static class Sdl
{
    private const string Library = "SDL2";
    private const uint ErrorBox = 0x10;
    private const int RendererString = 0x1F01;
    private const uint FullScreen = 1;
    private const uint DisplayAsItIs = 0x1000;
    private static readonly Watcher Nobody = static (_, _) => 0;

    static Sdl() => NativeLibrary.SetDllImportResolver(typeof(Sdl).Assembly, Resolve);

    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    public delegate int Watcher(IntPtr data, IntPtr happened);

    [UnmanagedFunctionPointer(CallingConvention.Winapi)]
    private delegate IntPtr GetString(int name);

    [UnmanagedFunctionPointer(CallingConvention.Winapi)]
    private delegate void Forget();

    /// <summary>Whether a window can be seen; without a display the library draws into the void.</summary>
    public static bool HasDisplay => VideoDriver is not ("offscreen" or "dummy");

    public static string? VideoDriver => Marshal.PtrToStringUTF8(GetCurrentVideoDriver());

    /// <summary>Whether Mesa's program draws in place of a graphics card.</summary>
    public static bool IsDrawnByProcessor => GlGetProcAddress("glGetString") != IntPtr.Zero
        && Marshal.PtrToStringUTF8(GetDrawing<GetString>("glGetString")(RendererString)) is { } name && name.StartsWith("llvmpipe", StringComparison.Ordinal);

    [DllImport(Library, EntryPoint = "SDL_AddEventWatch", CallingConvention = CallingConvention.Cdecl)]
    public static extern void AddEventWatch(Watcher watcher, IntPtr data);

    [DllImport(Library, EntryPoint = "SDL_DelEventWatch", CallingConvention = CallingConvention.Cdecl)]
    public static extern void RemoveEventWatch(Watcher watcher, IntPtr data);

    [DllImport(Library, EntryPoint = "SDL_GetWindowSize", CallingConvention = CallingConvention.Cdecl)]
    public static extern void GetSize(IntPtr window, out int width, out int height);

    public static bool IsFullScreen(IntPtr window) => (GetFlags(window) & FullScreen) != 0;

    /// <summary>Fills the display, or gives the window back the place and size that it had.</summary>
    public static void SetFullScreen(IntPtr window, bool isFull) => _ = SetFullScreen(window, isFull ? FullScreen | DisplayAsItIs : 0);

    [DllImport(Library, EntryPoint = "SDL_Delay", CallingConvention = CallingConvention.Cdecl)]
    public static extern void Delay(uint milliseconds);

    /// <summary>Answers 0 when nothing happened in that time. With a null pointer, whatever happened stays to be read.</summary>
    [DllImport(Library, EntryPoint = "SDL_WaitEventTimeout", CallingConvention = CallingConvention.Cdecl)]
    public static extern int WaitForEvent(IntPtr happened, int milliseconds);

    [DllImport(Library, EntryPoint = "SDL_SetClipboardText", CallingConvention = CallingConvention.Cdecl)]
    public static extern int SetClipboardText([MarshalAs(UnmanagedType.LPUTF8Str)] string text);

    [DllImport(Library, EntryPoint = "SDL_GetClipboardText", CallingConvention = CallingConvention.Cdecl)]
    public static extern IntPtr GetClipboardText();

    [DllImport(Library, EntryPoint = "SDL_free", CallingConvention = CallingConvention.Cdecl)]
    public static extern void Free(IntPtr memory);

    /// <summary>A function of OpenGL, which every system has.</summary>
    public static T GetDrawing<T>(string name)
        where T : Delegate => Marshal.GetDelegateForFunctionPointer<T>(GlGetProcAddress(name));

    /// <summary>
    /// Without a graphics card, what translates shaders takes 7 MB.
    /// All are translated once the first pictures are drawn; a later one would only take longer.
    /// </summary>
    public static void ForgetShaderCompiler()
    {
        if (IsDrawnByProcessor && GlGetProcAddress("glReleaseShaderCompiler") != IntPtr.Zero)
            GetDrawing<Forget>("glReleaseShaderCompiler")();
    }

    /// <summary>Codes such as "de", in the order in which the player wants them: chosen in the system's settings.</summary>
    public static IEnumerable<string> PreferredLanguages()
    {
        var list = GetPreferredLocales();
        if (list == IntPtr.Zero)
            return [];
        var codes = new List<string>();
        // Each is a language and its country; one without a language ends the list.
        for (var at = 0; Marshal.PtrToStringUTF8(Marshal.ReadIntPtr(list, at)) is { } code; at += 2 * IntPtr.Size)
            codes.Add(code);
        Free(list);
        return codes;
    }

    /// <summary>
    /// Linux ends a program whose graphics driver is missing, and the player would never hear why.
    /// After this the window library notices by itself.
    /// </summary>
    public static void OutliveMissingDriver()
    {
        try
        {
            if (OperatingSystem.IsLinux())
                _ = SetErrorHandler(Nobody);
        }
        catch (DllNotFoundException)
        {
            // Then the window can't be opened at all, which ends in words.
        }
    }

    /// <summary>A small window of the system's own, for a player who sees no terminal. Without a display it does nothing.</summary>
    public static void Tell(string message)
    {
        try
        {
            _ = ShowSimpleMessageBox(ErrorBox, "Five Chairs", message, IntPtr.Zero);
        }
        catch (DllNotFoundException)
        {
            // Perhaps that is what the message says.
        }
    }

    [DllImport(Library, EntryPoint = "SDL_ShowSimpleMessageBox", CallingConvention = CallingConvention.Cdecl)]
    private static extern int ShowSimpleMessageBox(uint kind, [MarshalAs(UnmanagedType.LPUTF8Str)] string title,
        [MarshalAs(UnmanagedType.LPUTF8Str)] string message, IntPtr window);

    [DllImport(Library, EntryPoint = "SDL_GetPreferredLocales", CallingConvention = CallingConvention.Cdecl)]
    private static extern IntPtr GetPreferredLocales();

    [DllImport(Library, EntryPoint = "SDL_GetWindowFlags", CallingConvention = CallingConvention.Cdecl)]
    private static extern uint GetFlags(IntPtr window);

    [DllImport(Library, EntryPoint = "SDL_SetWindowFullscreen", CallingConvention = CallingConvention.Cdecl)]
    private static extern int SetFullScreen(IntPtr window, uint flags);

    [DllImport(Library, EntryPoint = "SDL_GL_GetProcAddress", CallingConvention = CallingConvention.Cdecl)]
    private static extern IntPtr GlGetProcAddress([MarshalAs(UnmanagedType.LPUTF8Str)] string name);

    [DllImport(Library, EntryPoint = "SDL_GetCurrentVideoDriver", CallingConvention = CallingConvention.Cdecl)]
    private static extern IntPtr GetCurrentVideoDriver();

    [DllImport("libX11.so.6", EntryPoint = "XSetErrorHandler", CallingConvention = CallingConvention.Cdecl)]
    private static extern IntPtr SetErrorHandler(Watcher handler);

    /// <summary>The same file that MonoGame has loaded; its name differs between systems.</summary>
    internal static string FileOn(OSPlatform system)
    {
        if (system == OSPlatform.Windows)
            return "SDL2.dll";
        return system == OSPlatform.OSX ? "libSDL2-2.0.0.dylib" : "libSDL2-2.0.so.0";
    }

    private static IntPtr Resolve(string name, Assembly assembly, DllImportSearchPath? path)
    {
        if (name != Library)
            return IntPtr.Zero;
        var system = OperatingSystem.IsWindows() ? OSPlatform.Windows
            : OperatingSystem.IsMacOS() ? OSPlatform.OSX
            : OSPlatform.Linux;
        return NativeLibrary.Load(FileOn(system), assembly, path);
    }
}
