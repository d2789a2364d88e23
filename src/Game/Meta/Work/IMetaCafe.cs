namespace Tillory.Common.Meta;

public interface IMetaCafe
{
    bool IsAcceptingCustomers { get; }

    /// <summary>Null for a workshop where nobody eats.</summary>
    RuntimeMetaProviderCafeLogic? CafeLogic { get; }
}
