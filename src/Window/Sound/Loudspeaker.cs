using System.Runtime.InteropServices;
using FiveChairs.Stage;
using Microsoft.Xna.Framework.Audio;

namespace FiveChairs.Window;

/// <summary>Opens the machine's sound device, which takes a while.</summary>
internal static class Loudspeaker
{
    private const string Alsa = "libasound.so.2";

    private static readonly Reporter Silent = static (_, _, _, _, _) => { }; // held here, or it would be collected

    // Linux's sound library also hands over what its message is about; nobody reads that.
    [UnmanagedFunctionPointer(CallingConvention.Cdecl)]
    private delegate void Reporter(IntPtr file, int line, IntPtr function, int error, IntPtr message);

    /// <returns>False when there is none: the game then goes on in silence.</returns>
    public static bool Open()
    {
        Hush();
        try
        {
            new DynamicSoundEffectInstance(Clip.SampleRate, AudioChannels.Stereo).Dispose();
            return true;
        }
        catch (Exception e) when (e is NoAudioHardwareException or DllNotFoundException or TypeInitializationException)
        {
            Log.Warning("No sound device: playing in silence.");
            return false;
        }
    }

    // Without a device, Linux's sound library fills the terminal with messages of its own.
    private static void Hush()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryLoad(Alsa, out _))
            _ = SetErrorHandler(Silent);
    }

    [DllImport(Alsa, EntryPoint = "snd_lib_error_set_handler", CallingConvention = CallingConvention.Cdecl)]
    private static extern int SetErrorHandler(Reporter handler);
}
