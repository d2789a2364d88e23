
/*
 * Builds the two objects that config loading works from: settings, which pair config types with
 * the packs they arrive in, and utils, which turn packs into text and links. CreateSettings takes
 * its switches from the current build and has RegisterConfigs fill in the pairs. CreateUtils needs
 * those settings, so it comes second. The links come from NetUtils, which keeps them once they are
 * built.
 */
namespace Tillory.Context;

/// <summary>Tells the loader of the game's configs which there are, and in which pack each comes.</summary>
public static class ConfigsLoaderInitializer
{
    private static readonly TimeSpan RequestPeriod = TimeSpan.FromMinutes(5);

    public static ConfigsSettings<ConfigPack> CreateSettings()
    {
        ConfigSettings build = Configs.Current;
        var settings = new ConfigsSettings<ConfigPack>(
            enableConfigs: build.EnableConfigs,
            enableEncryptConfigs: build.EnableEncryptConfigs,
            enableRuntimeValidate: true,
            enableDetailedSummary: false,
            configsFilename: NetUtils.ConfigsFilename,
            packs: Enum.GetValues<ConfigPack>(),
            enableETagChangedCheck: true,
            RequestPeriod);
        // Done before the return, so the caller receives settings that already hold the
        // registrations.
        RegisterConfigs(settings);
        return settings;
    }

    /// <summary>
    /// Pack names go both ways: the first lambda writes a pack as text, the second reads such text
    /// back. For ConfigPack.Main the link ends in "main.zip".
    /// </summary>
    public static ConfigsUtils<ConfigPack> CreateUtils(ConfigsSettings<ConfigPack> settings) => new(
        settings,
        EqualityComparer<ConfigPack>.Default,
        static pack => pack.ConvertToString(),
        static text => BaseEnumFactory<ConfigPack>.Parse(text),
        NetUtils.GetConfigsPackLink,
        platformPrefix: "");

    /// <summary>
    /// The pack given here decides which archive a type is looked for in, so it must match the
    /// archive that carries the config. Types may share a pack.
    /// </summary>
    private static void RegisterConfigs(ConfigsSettings<ConfigPack> settings)
    {
        settings.RegisterConfig<AnalyticsConfig>(ConfigPack.Main);
        settings.RegisterConfig<BundleConfig>(ConfigPack.Main);
        settings.RegisterConfig<DefsConfig>(ConfigPack.Main);
        settings.RegisterConfig<FarmsConfig>(ConfigPack.Main);
        settings.RegisterConfig<PurchasesConfig>(ConfigPack.Main);
        settings.RegisterConfig<ShopConfig>(ConfigPack.Main);
        settings.RegisterConfig<SalesConfig>(ConfigPack.Main);
        settings.RegisterConfig<StarterPackConfig>(ConfigPack.Main);
        settings.RegisterConfig<SoundConfig>(ConfigPack.Main);
        settings.RegisterConfig<DialogConfig>(ConfigPack.Main);
        settings.RegisterConfig<ABTestConfig>(ConfigPack.Main);
        settings.RegisterConfig<ABTestConfigSelectorConfig>(ConfigPack.Main);
        settings.RegisterConfig<StoryConfig>(ConfigPack.Main);
        settings.RegisterConfig<SegmentationConfig>(ConfigPack.Main);
        settings.RegisterConfig<AchievementsConfig>(ConfigPack.Main);
        settings.RegisterConfig<AdPlacementsConfig>(ConfigPack.Main);
        settings.RegisterConfig<FeaturesConfig>(ConfigPack.Features);
        settings.RegisterConfig<EndlessConfig>(ConfigPack.Endless);
        settings.RegisterConfig<EndlessFarmConfig>(ConfigPack.Endless);
        settings.RegisterConfig<FarmConfig>(ConfigPack.Balance);
        // One registration serves the farms together, since a farm's name is the config's variant
        // and not a type of its own.
        settings.RegisterConfig<FarmLevelsConfig>(ConfigPack.Balance);
        settings.RegisterConfig<LocaleConfig>(ConfigPack.Locales);
        settings.RegisterConfig<MetaConfig>(ConfigPack.Meta);
        settings.RegisterConfig<MetaFarmLevelsConfig>(ConfigPack.Meta);
        settings.RegisterConfig<MetaQuestsConfig>(ConfigPack.Meta);
        settings.RegisterConfig<MetaRestorationConfig>(ConfigPack.Meta);
        settings.RegisterConfig<VersionConfig>(ConfigPack.Version);
        settings.RegisterConfig<StrikeEventConfig>(ConfigPack.Event);
    }
}
