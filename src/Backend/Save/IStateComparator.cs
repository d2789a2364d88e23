namespace QN.Backend;

public enum StateCompareResult
{
    Unspecified,

    /// <summary>The game on this device is further.</summary>
    Local,

    Remote,
}

/// <summary>Knows which of two saved games a player would want to keep.</summary>
public interface IStateComparator<in TState>
{
    StateCompareResult Compare(TState remote);

    /// <summary>
    /// What is stored is what this device knows the version of. The number alone does not tell: another player's saves may have come to the same one,
    /// and so may those of a backend that has forgotten some.
    /// </summary>
    bool IsLastKnown(TState stored) => true;
}
