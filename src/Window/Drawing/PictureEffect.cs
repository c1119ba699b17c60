using System.Text;
using Microsoft.Xna.Framework.Graphics;

namespace FiveChairs.Window;

/// <summary>
/// Colours the pixels of sprites and letters. MonoGame's own effects can't take the colours out of a picture, and its
/// compiler for others needs Windows; so this writes what that compiler would write for OpenGL.
/// </summary>
internal sealed class PictureEffect(GraphicsDevice device) : Effect(device, Compile())
{
    /// <summary>The name of the vector that brings window pixels to the screen: 2 / width, -2 / height.</summary>
    public const string View = "view";

    /// <summary>The technique for pictures in their own colours, which most are.</summary>
    public const string Plain = "Plain";

    /// <summary>The technique for tinted and faint ones.</summary>
    public const string Inked = "Inked";

    /// <summary>The technique for bright and grey ones, which takes longer.</summary>
    public const string Toned = "Toned";

    private const byte FormatVersion = 11;
    private const int Key = 0x45564946; // MonoGame knows effects apart by it
    private const byte VectorClass = 1;
    private const byte SingleType = 3;

    // MonoGame sets posFixup: pictures that aren't drawn on the window stand on their heads.
    private const string Corners = """
        uniform vec4 view[1];
        uniform vec4 posFixup;
        attribute vec4 corner;
        attribute vec4 colour;
        attribute vec4 place;
        varying vec4 ink;
        varying vec4 at;

        void main()
        {
            ink = colour;
            float grey = corner.z < 0.0 ? 1.0 : 0.0;
            at = vec4(place.xy, abs(corner.z) - grey, grey);
            gl_Position = vec4(corner.xy * view[0].xy + vec2(-1.0, 1.0), 0.0, 1.0);
            gl_Position.y *= posFixup.y;
            gl_Position.xy += posFixup.zw;
        }
        """;

    private const string PlainPixels = """
        uniform sampler2D picture;
        varying vec4 at;

        void main()
        {
            gl_FragColor = texture2D(picture, at.xy);
        }
        """;

    private const string InkedPixels = """
        uniform sampler2D picture;
        varying vec4 ink;
        varying vec4 at;

        void main()
        {
            gl_FragColor = texture2D(picture, at.xy) * ink;
        }
        """;

    private const string TonedPixels = """
        uniform sampler2D picture;
        varying vec4 ink;
        varying vec4 at;

        void main()
        {
            vec4 pixel = texture2D(picture, at.xy);
            pixel.rgb = mix(pixel.rgb, vec3(dot(pixel.rgb, vec3(0.30, 0.59, 0.11))), at.w) * ink.rgb;
            pixel.a *= ink.a;
            gl_FragColor = vec4(mix(pixel.rgb, vec3(pixel.a), at.z), pixel.a);
        }
        """;

    /// <summary>The third coordinate of a corner tells its picture's tone: 0 as it is, 1 white, below 0 without colours.</summary>
    public static float Tone(float brightness, bool isGrey) => isGrey ? -1 - brightness : brightness;

    private static byte[] Compile()
    {
        using var bytes = new MemoryStream();
        using var to = new BinaryWriter(bytes, Encoding.UTF8);
        to.Write("MGFX"u8);
        to.Write(FormatVersion);
        to.Write((byte)0); // OpenGL
        to.Write(Key);

        to.Write(1); // group of parameters, as long as a vector
        to.Write(View);
        to.Write((short)(4 * sizeof(float)));
        to.Write(1);
        to.Write(0);
        to.Write((short)0);

        to.Write(4);
        WriteShader(to, isForCorners: true, Corners);
        WriteShader(to, isForCorners: false, PlainPixels);
        WriteShader(to, isForCorners: false, InkedPixels);
        WriteShader(to, isForCorners: false, TonedPixels);

        to.Write(1);
        to.Write(VectorClass);
        to.Write(SingleType);
        to.Write(View);
        to.Write(""); // no meaning
        to.Write(0); // no notes
        to.Write((byte)1);
        to.Write((byte)4);
        to.Write(0); // no elements
        to.Write(0); // no members
        to.Write(new byte[4 * sizeof(float)]);

        to.Write(3);
        WriteTechnique(to, Plain, 1);
        WriteTechnique(to, Inked, 2);
        WriteTechnique(to, Toned, 3);
        to.Write("MGFX"u8);
        return bytes.ToArray();
    }

    private static void WriteShader(BinaryWriter to, bool isForCorners, string code)
    {
        to.Write(isForCorners);
        to.Write(""); // file
        to.Write(""); // function
        to.Write(Encoding.UTF8.GetByteCount(code));
        to.Write(Encoding.UTF8.GetBytes(code));
        to.Write((byte)0); // textures are set on the device
        to.Write((byte)(isForCorners ? 1 : 0)); // groups of parameters
        if (isForCorners)
            to.Write((byte)0);
        (string Name, VertexElementUsage Usage)[] fields = isForCorners
            ? [("corner", VertexElementUsage.Position), ("colour", VertexElementUsage.Color), ("place", VertexElementUsage.TextureCoordinate)] : [];
        to.Write((byte)fields.Length);
        foreach (var (name, usage) in fields)
        {
            to.Write(name);
            to.Write((byte)usage);
            to.Write((byte)0);
            to.Write((short)0);
        }
    }

    private static void WriteTechnique(BinaryWriter to, string name, int pixels)
    {
        to.Write(name);
        to.Write(0); // no notes
        to.Write(1); // pass
        to.Write("");
        to.Write(0); // no notes
        to.Write(0); // the corners' shader
        to.Write(pixels);
        to.Write(new byte[3]); // no states of its own
    }
}
