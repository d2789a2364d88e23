namespace Tillory.Engine;

/// <summary>Follows how authored texts are read. The content builder does, to refuse what is wrong and to learn what belongs together.</summary>
internal interface IAuthoringWatcher
{
    static IAuthoringWatcher? Current { get; set; }

    void OnFault(AuthoredPlace place, string text, string name, IEnumerable<string> rightNames);

    /// <summary>The asset of this address was needed, and found.</summary>
    void OnUsed(AuthoredPlace place, string address);

    /// <summary>Something was made, with all it needs.</summary>
    /// <param name="items">Its components and records.</param>
    void OnMade(IReadOnlyList<(object Item, ItemPlan Plan)> items);
}
