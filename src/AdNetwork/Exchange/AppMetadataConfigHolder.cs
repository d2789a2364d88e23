namespace Quarnel.VentrixAdNetwork.Config;

/// <summary>The makers' list of promoted apps: the exchange names only an ad and whose it is.</summary>
public sealed record AppMetadataConfigHolder(Dictionary<string, AppMetadataConfig>? Apps, AdCreativeConfig[]? Creatives);

/// <param name="AppIcon">A file beside the list.</param>
/// <param name="LocalizedAppTitles">By the names of languages.</param>
public sealed record AppMetadataConfig(
    string AppIcon = "", string AppName = "", string AppDescription = "", string RedirectUrl = "", Dictionary<string, string>? LocalizedAppTitles = null,
    Dictionary<string, string>? LocalizedAppDescriptions = null);

public sealed record AdCreativeConfig(string CompanyId = "", string CreativeId = "", string CustomCreativeId = "", string AppId = "");
