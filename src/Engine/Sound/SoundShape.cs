namespace Tillory.Engine;

/// <summary>What there is to know of a sound before it is heard.</summary>
/// <param name="Rate">samples a second</param>
/// <param name="Channels">1, or 2 for left and right</param>
/// <param name="Samples">the length of each channel</param>
/// <param name="LoopFrom">the sample with which a loop goes on after its end</param>
public readonly record struct SoundShape(int Rate, int Channels, int Samples, int LoopFrom)
{
    private const int HighestRate = 192000;

    /// <summary>Else whoever plays it would look for samples where there are none.</summary>
    public bool IsPossible => Rate is > 0 and <= HighestRate && Channels is 1 or 2 && Samples >= 0 && LoopFrom >= 0 && LoopFrom < Math.Max(1, Samples);
}
