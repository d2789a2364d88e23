namespace Tillory.Common;

/// <summary>So and so much of one thing, in a reward's list.</summary>
internal interface IRewardPart
{
    /// <summary>Parts of the same thing are put together.</summary>
    object Thing { get; }

    /// <summary>Pieces, or milliseconds.</summary>
    long Quantity { get; }

    IRewardPart With(long quantity);
}
