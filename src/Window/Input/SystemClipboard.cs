/*
 * Passes clipboard text between the game and SDL; the getter copies SDL's UTF-8 buffer before
 * freeing it, even when the copying throws.
 */
using System.Runtime.InteropServices;
using FiveChairs.Stage;

namespace FiveChairs.Window;

internal sealed class SystemClipboard : IClipboard
{
    public string Text
    {
        get
        {
            var text = Sdl.GetClipboardText();
            try
            {
                return Marshal.PtrToStringUTF8(text) ?? "";
            }
            finally
            {
                Sdl.Free(text);
            }
        }
        set => _ = Sdl.SetClipboardText(value);
    }
}
