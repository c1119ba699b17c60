/*
 * Bit flags that decide which lines an EngineLogger writes and which it drops.
 */
namespace FiveChairs.Game;

[Flags]
public enum LogLevels
{
    None = 0,
    Information = 1,
    Warning = 2,
    Error = 4,
    Exception = 8,
    All = 15,
}
