namespace Tillory.Common.Meta;

/// <summary>Takes what couriers bring.</summary>
public interface IMetaResourceReceiver : IMetaProduction
{
    /// <summary>How many goods it has for others. Couriers rather go to whoever has less.</summary>
    int TotalOutputResourceAmount { get; }

    bool IsAcceptableInput(string resource);

    /// <summary>There is room for it that nobody on the way counts on.</summary>
    bool CanReserveInput(string resource, int amount);

    void ReserveInput(string resource, int amount);

    /// <summary>Comes before <see cref="Put"/>, too.</summary>
    void UnReserveInput(string resource, int amount);

    void Put(string resource, int amount);
}
