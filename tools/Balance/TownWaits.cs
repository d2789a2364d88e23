using System.Globalization;

namespace Tillory.Balance;

/// <summary>Looks how long the people of a town wait for what they want.</summary>
internal sealed class TownWaits
{
    /// <summary>Seconds between two looks.</summary>
    private const double Interval = 2;

    private Dictionary<string, (string Goods, double Since)> _open = [];
    private Dictionary<string, (string Goods, double Since)> _before = [];
    private double _next;

    /// <summary>Seconds that somebody stood in a queue, at the most, by what they wanted.</summary>
    public Dictionary<string, double> InQueue { get; } = [];

    /// <summary>Seconds that a house wanted something when it could have had its next wish already, at the most, by what that was.</summary>
    public Dictionary<string, double> AtHome { get; } = [];

    /// <summary>The game was closed: everybody begins to wait anew.</summary>
    public void Forget()
    {
        _open.Clear();
        _next = 0;
    }

    /// <param name="now">Seconds that the town has lived.</param>
    public void Look(RuntimeMetaGridState town, double now)
    {
        if (now < _next) return;
        _next = now + Interval;
        (_open, _before) = (_before, _open);
        _open.Clear();
        foreach (BaseRuntimeMetaPlacedEntityState placed in town.PlacedStates.Values)
        {
            if (placed is RuntimeMetaPlacedHouseState { IsGeneratingRequest: false, IsCurQuestCompleted: false } house)
                Note(AtHome, house.Id, house.RequestedResourceType, now);
            if (placed is not IMetaResourceProvider { QueueLogic: { CurQueueSize: > 0 } queue }) continue;
            foreach (string guest in queue.GetState().QueuedCharacterIds)
                Note(InQueue, guest, town.ActiveCharacterStates[guest].GetRequestedResourceType(), now);
        }
    }

    public override string ToString() => $"in a queue {Write(InQueue)}; at home {Write(AtHome)}";

    private static string Write(Dictionary<string, double> waits) => string.Join(", ", waits.OrderByDescending(static wait => wait.Value)
        .Select(static wait => string.Create(CultureInfo.InvariantCulture, $"{wait.Value:0} s for {wait.Key}")));

    private void Note(Dictionary<string, double> longest, string who, string goods, double now)
    {
        double since = _before.TryGetValue(who, out (string Goods, double Since) wait) && wait.Goods == goods ? wait.Since : now;
        _open[who] = (goods, since);
        longest[goods] = Math.Max(longest.GetValueOrDefault(goods), now - since);
    }
}
