namespace Tillory.Common.Meta;

/// <summary>Earns coins with each customer.</summary>
public interface IMetaOrderProvider
{
    string Id { get; }
    string Type { get; }

    /// <summary>Null for a workshop where nobody eats.</summary>
    RuntimeMetaOrderLogic? OrderLogic { get; }

    bool CanAcceptOrders { get; }
}
