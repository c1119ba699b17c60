/*
 * Checks how often BusyFile.Insist repeats a failing action, by passing it a local Fail that
 * throws and then looking at the emptied queue or the count of tries.
 */
namespace FiveChairs.Stage.Tests;

public sealed class BusyFileTests
{
    /// <summary>
    /// The literal exceeds int.MaxValue, so the cast needs unchecked.
    /// </summary>
    private const int InUse = unchecked((int)0x80070020);

    [Fact]
    public void A_file_that_somebody_reads_for_a_moment_is_tried_again()
    {
        // Each try takes one error; the third finds none and succeeds.
        Queue<Exception> errors = new([new UnauthorizedAccessException(), new IOException("in use", InUse)]);
        BusyFile.Insist(Fail, isWaiting: true);
        Assert.Empty(errors);

        void Fail()
        {
            if (errors.TryDequeue(out var error))
                throw error;
        }
    }

    [Theory]
    [InlineData(true, InUse, 7)] // for half a second
    [InlineData(true, 0, 1)] // a full disk stays full
    [InlineData(false, InUse, 1)]
    public void What_does_not_pass_is_told(bool isWaiting, int code, int times)
    {
        var tries = 0;
        Assert.Throws<IOException>(() => BusyFile.Insist(Fail, isWaiting));
        Assert.Equal(times, tries);

        void Fail()
        {
            tries++;
            throw new IOException("", code);
        }
    }
}
