namespace Tillory.Core.Controller.Ads;

/// <summary>Two who take turns with their ads.</summary>
public interface IAdvertisementProviderWrapper
{
    IAdvertisementProvider AdSystemProvider { get; }
    IAdvertisementProvider ThirdPartyProvider { get; }
}
