namespace Quarnel.AdSystem;

internal sealed class AdSystemRewardedLogic(AdCommonSettings common, AdSystemSettings settings, AdSystemGlobalStateManager history,
    AdSystemResourceManager resources, AdSystemRuntimeStateHolder holder) : AdSystemCommonLogic<RewardedConfig>(common, settings, resources, holder)
{
    public override AdHistory History => history.State.RewardedHistory;
    public override Dictionary<AdCommonConfig, bool> AdConfigsState => Holder.State.RewardedState;
    protected override AdCommonRules AdRules => Holder.Config.RewardedRules;

    public override IReadOnlyList<RewardedConfig> GetAdConfigs(bool useFallbackConfig) => Holder.Config.RewardedVideos;

    protected override bool ValidateAdConfig(RewardedConfig config)
    {
        if (IsReady(config.Video)) return true;
        Common.Info("Quarnel.AdSystemRewardedLogic.ValidateAdConfig: skip non ready rewarded video '{0}'", config.Id);
        return false;
    }

    protected override StaticAdUnit? LoadPicture(RewardedConfig config) => null;

    protected override void LogInvalid(RewardedConfig config, string version) => Common.Info(
        "Quarnel.AdSystemRewardedLogic.CreateRewardedUnitFromConfig: rewarded video is invalid: Id = '{0}', Video = '{1}', Url = '{2}', Version = '{3}'",
        config.Id, config.Video, config.Url, version);
}
