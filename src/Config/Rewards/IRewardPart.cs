namespace Tillory.Common;

/// <summary>So and so much of one thing. Parts of the same thing can be put together.</summary>
internal interface IRewardPart<TSelf> where TSelf : IRewardPart<TSelf>
{
    bool IsSameThing(TSelf other);

    TSelf Plus(TSelf other);

    TSelf Times(int factor);
}
