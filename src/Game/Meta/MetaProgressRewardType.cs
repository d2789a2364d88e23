namespace Tillory.Common.Meta;

/// <summary>The gift that waits for a town that has grown.</summary>
public enum MetaProgressRewardType
{
    None = 0,

    /// <summary>One on the way to the next town level.</summary>
    Intermediate = 1,

    /// <summary>The one for reaching it.</summary>
    Complete = 2,
}
