namespace Tillory.Common.Meta;

public interface IMetaCafe
{
    bool IsAcceptingCustomers { get; }

    /// <summary>As the configs say now. Null for a workshop where nobody eats.</summary>
    MetaFactoryCafeInfo? CafeInfo { get; }

    /// <summary>Null for a workshop where nobody eats.</summary>
    RuntimeMetaProviderCafeLogic? CafeLogic { get; }
}
