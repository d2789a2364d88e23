namespace Tillory.ContentBuilder.Sound;

/// <summary>Chance that can be repeated: the same name throws the same numbers, on every machine.</summary>
public sealed class Dice(string name)
{
    private ulong _state = name.Aggregate(14695981039346656037, (hash, letter) => (hash ^ letter) * 1099511628211);

    /// <summary>From 0 to 1.</summary>
    public double Next()
    {
        _state += 0x9E3779B97F4A7C15;
        ulong mixed = (_state ^ (_state >> 30)) * 0xBF58476D1CE4E5B9;
        mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EB;
        return ((mixed ^ (mixed >> 31)) >> 11) * (1.0 / (1ul << 53));
    }

    /// <summary>From -spread to +spread.</summary>
    public double Around(double spread) => (2 * Next() - 1) * spread;
}
