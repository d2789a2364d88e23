namespace Tillory.Core.Controller.State;

/// <summary>Saved as a number. Two reasons share one.</summary>
public enum SaleFinishReason
{
    Unknown = 0,
    TimeOut = 1,
    RemovedFromConfig = 2,
    DisabledInConfig = 3,
    PurchaseLimitMet = 3,
}
