namespace Tillory.Ads;

public enum AdResult
{
    Watched,
    ClosedEarly,
    Failed,
}
