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
}
