namespace Quarnel.AdSystem;

internal sealed class AdSystemInterstitialLogic(AdCommonSettings common, AdSystemSettings settings, AdSystemGlobalStateManager history,
    AdSystemResourceManager resources, AdSystemRuntimeStateHolder holder) : AdSystemCommonLogic<InterstitialConfig>(common, settings, resources, holder)
{
    public override AdHistory History => history.State.InterstitialHistory;
    public override Dictionary<AdCommonConfig, bool> AdConfigsState => Holder.State.InterstitialState;
    protected override AdCommonRules AdRules => Holder.Config.InterstitialRules;

    public override IReadOnlyList<InterstitialConfig> GetAdConfigs(bool useFallbackConfig) =>
        (useFallbackConfig ? Holder.FallbackConfig : Holder.Config).Interstitials;

    protected override bool ValidateAdConfig(InterstitialConfig config)
    {
        if (IsReady(config.Image) || IsReady(config.Video)) return true;
        Common.Info("Quarnel.AdSystemInterstitialLogic.ValidateAdConfig: skip non ready interstitial '{0}'", config.Id);
        return false;
    }

    protected override StaticAdUnit? LoadPicture(InterstitialConfig config) =>
        Resources.LoadSprite(config.Image) is { } sprite ? new StaticAdUnit(sprite) : null;

    protected override void LogInvalid(InterstitialConfig config, string version) => Common.Info(
        "Quarnel.AdSystemInterstitialLogic.CreateInterstitialAdUnitFromConfig: interstitial is invalid: "
        + "Id = '{0}', Image = '{1}', Video = '{2}', Url = '{3}', Version = '{4}'", config.Id, config.Image, config.Video, config.Url, version);
}
