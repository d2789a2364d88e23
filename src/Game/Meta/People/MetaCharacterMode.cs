namespace Tillory.Common.Meta;

/// <summary>What somebody in the town is doing. Saved as a number.</summary>
public enum MetaCharacterMode
{
    /// <summary>Not on the way yet, or not any more.</summary>
    NotInitialized = 0,
    Transferring = 1,
    Returning = 2,
    WaitingInQueue = 3,

    /// <summary>A courier with goods that nobody has room for.</summary>
    WaitingForOrder = 4,
    BeingInCafe = 5,

    /// <summary>Of an older version. Nobody comes back from it.</summary>
    Dead = 6,
}
