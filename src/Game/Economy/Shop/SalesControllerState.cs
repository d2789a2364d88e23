/*
 * Keeps running and finished sales in two dictionaries keyed by sale name, each saved under a node
 * name of its own. No method here moves a sale across: when one ends, the caller removes the
 * active entry and adds the finished one.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The offers that run and those that are over, by name.</summary>
public sealed class SalesControllerState : XmlNodeSerializable<SalesControllerState>
{
    private Dictionary<string, ActiveSaleState> _active = [];
    private Dictionary<string, FinishedSaleState> _finished = [];

    /// <summary>
    /// Load puts a new dictionary into the field, so a view fetched before it shows the old sales.
    /// </summary>
    public IReadOnlyDictionary<string, ActiveSaleState> ActiveSaleStates => _active;
    public IReadOnlyDictionary<string, FinishedSaleState> FinishedSaleStates => _finished;

    public void AddActiveSaleState(string name, DateTime start, DateTime end, RewardInfo? reward)
    {
        // The first entry under a name stays. If a sale ending on the 5th is added again with the
        // 9th, the error is logged and the 5th remains, so remove it first to change it.
        if (!_active.TryAdd(name, new ActiveSaleState(name) { StartTime = start, EndTime = end, RewardInfo = reward }))
            Log.TraceErrorFormat(FarmLogTag.Sales, "ActiveSaleState for sale '{0}' already exists", name);
    }

    public void RemoveActiveSaleState(string name) => _active.Remove(name);

    public void AddFinishedSaleState(string name, DateTime start, DateTime end, DateTime maxShowTime, SaleFinishReason reason, RewardInfo? reward)
    {
        var sale = new FinishedSaleState(name) { StartTime = start, EndTime = end, MaxShowTime = maxShowTime, FinishReason = reason, RewardInfo = reward };
        if (!_finished.TryAdd(name, sale)) Log.TraceErrorFormat(FarmLogTag.Sales, "FinishedSaleState for sale '{0}' already exists", name);
    }

    public void RemoveFinishedSaleState(string name) => _finished.Remove(name);

    public void CheatResetActiveSaleStates() => _active.Clear();

    public void CheatResetFinishedSaleStates() => _finished.Clear();

    public SalesControllerState Load(XmlNode node)
    {
        // The name is handed to the constructor here, because the sale's own Load does not read
        // it.
        _active = node.LoadNodeDict("active_sale", static name => new ActiveSaleState(name));
        _finished = node.LoadNodeDict("finished_sale", static name => new FinishedSaleState(name));
        return this;
    }

    public void Save(XmlElement element)
    {
        element.SaveNodeDict("active_sale", _active);
        element.SaveNodeDict("finished_sale", _finished);
    }
}
