namespace Quarnel.VentrixAdNetwork.Config;

/// <summary>Comes with the build: which app it is, on each platform.</summary>
public sealed record RuntimeConfig(Dictionary<string, AdAppConfig>? Apps);

/// <param name="ExchangeId">The app's name at the exchange.</param>
/// <param name="DefaultInterstitialPlacementKey">The ad server's key for ads between levels.</param>
/// <param name="DefaultRewardedPlacementKey">The ad server's key for ads that pay.</param>
public sealed record AdAppConfig(
    string Name = "", string Bundle = "", string ExchangeId = "", string DefaultInterstitialPlacementKey = "", string DefaultRewardedPlacementKey = "",
    string AppStore = "");
