/*
 * Holds the sales of SalesController in two dictionaries, with the methods that add and remove
 * them. A sale passes from one to the other by a removal here and an addition there, and the
 * caller has to do both.
 */
namespace Tillory.Core.Controller.State;

/// <summary>The offers that run and those that are over, by name.</summary>
public sealed class SalesControllerState : XmlNodeSerializable<SalesControllerState>
{
    [Saved("active_sale")] private Dictionary<string, ActiveSaleState> Active { get; set; } = [];
    [Saved("finished_sale")] private Dictionary<string, FinishedSaleState> Finished { get; set; } = [];

    /// <summary>
    /// The live dictionary, not a copy, so whoever removes sales while walking it should copy the
    /// entries first.
    /// </summary>
    public IReadOnlyDictionary<string, ActiveSaleState> ActiveSaleStates => Active;
    public IReadOnlyDictionary<string, FinishedSaleState> FinishedSaleStates => Finished;

    public void AddActiveSaleState(string name, DateTime start, DateTime end, RewardInfo? reward)
    {
        // A record that is already there stays as it is; the new one is dropped with an error in
        // the log.
        if (!Active.TryAdd(name, new ActiveSaleState { Name = name, StartTime = start, EndTime = end, RewardInfo = reward }))
            Log.TraceErrorFormat(FarmLogTag.Sales, "ActiveSaleState for sale '{0}' already exists", name);
    }

    public void RemoveActiveSaleState(string name) => Active.Remove(name);

    public void AddFinishedSaleState(string name, DateTime start, DateTime end, DateTime maxShowTime, SaleFinishReason reason, RewardInfo? reward)
    {
        var sale = new FinishedSaleState
        {
            Name = name, StartTime = start, EndTime = end, MaxShowTime = maxShowTime, FinishReason = reason, RewardInfo = reward,
        };
        if (!Finished.TryAdd(name, sale)) Log.TraceErrorFormat(FarmLogTag.Sales, "FinishedSaleState for sale '{0}' already exists", name);
    }

    public void RemoveFinishedSaleState(string name) => Finished.Remove(name);
}
