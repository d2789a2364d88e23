namespace Tillory.Common;

/// <summary>The moment at which a sale may start.</summary>
public enum SaleTriggerType
{
    MetaEnter = 0,
    AfterLevelLoss = 1,
    AfterLevelEnd = 2,
    AfterInterstitial = 3,
}
