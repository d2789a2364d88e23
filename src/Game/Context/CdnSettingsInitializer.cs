namespace Tillory.Context;

public static class CdnSettingsInitializer
{
    /// <summary>Without an address there is no server to ask, and the game plays on what it came with.</summary>
    public static CdnSettings<CdnMode> Create()
    {
        ConfigSettings settings = Configs.Current;
        string[] addresses = settings.HasContentServer ? [settings.CdnAddress] : [];
        return new CdnSettings<CdnMode>(new Dictionary<CdnMode, string[]> { [settings.CdnMode] = addresses }, settings.CdnMode, isChangeEnabled: false,
            static (text, fallback) => BaseEnumFactory<CdnMode>.Parse(text, fallback), static mode => mode.ConvertToString());
    }
}
