using System.Runtime.InteropServices;

namespace FiveChairs.Window.Tests;

public sealed class SdlTests
{
    /// <summary>Under another name the game wouldn't start, on systems that no test runs on.</summary>
    [Theory]
    [InlineData("WINDOWS", "win-x64")]
    [InlineData("OSX", "osx")]
    [InlineData("LINUX", "linux-x64")]
    public void The_window_library_comes_along_for_each_system(string system, string folder) =>
        Assert.True(File.Exists(Path.Combine(AppContext.BaseDirectory, "runtimes", folder, "native", Sdl.FileOn(OSPlatform.Create(system)))));
}
