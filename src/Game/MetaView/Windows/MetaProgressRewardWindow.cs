namespace Tillory.MetaView;

/// <summary>Shows how far the town has grown, and hands over what it gives for that.</summary>
[WindowContent(WindowContentType.Meta)]
public sealed class MetaProgressRewardWindow : BaseWindow
{
    private const string BuildingCountTextTemplateId = "Meta.MetaProgressRewardWindow.Message",
        NextRewardTextTemplateId = "Meta.MetaProgressRewardWindow.NextReward",
        RewardId = "meta_reward";

    private BaseWindowsHelper _windows = null!;
    private MetaController _town = null!;
    private RewardController _rewards = null!;
    private RewardInfo? _unclaimedProgressReward;

    public required Label MetaFarmLevelText { get; init; }
    public required LocaleTextDynamic ProgressBuildingsCountText { get; init; }
    public required Slider FarmLevelProgressBar { get; init; }

    /// <summary>Where the gift on the way stands on the bar, as a share of it.</summary>
    public required Slider IntermediateRewardPlace { get; init; }

    /// <summary>The player has had the gift on the way.</summary>
    public required Node IntermediateRewardCheckmark { get; init; }

    public required Label IntermediateRewardBuildingsText { get; init; }
    public required Label StartFarmLevelBuildingsText { get; init; }
    public required Label FinishFarmLevelBuildingsText { get; init; }
    public required Button ClaimRewardButton { get; init; }

    /// <summary>Takes the button's place while there is nothing to claim.</summary>
    public required LocaleTextDynamic NextRewardText { get; init; }

    public void Init(BaseWindowsHelper windows, MetaController town, RewardController rewards)
    {
        _windows = windows;
        _town = town;
        _rewards = rewards;
        Listen(ClaimRewardButton, OnClaimRewardClick);
        UpdateView();
        Controller.Show();
    }

    public override void Deinit() => _unclaimedProgressReward = null;

    private void UpdateView()
    {
        (int start, int finish, int gift) = GetCurLevelBuildings();
        int count = _town.ProgressBuildingsCount;
        MetaFarmLevelText.Text = $"{_town.CurFarmLevel + 1}";
        FarmLevelProgressBar.Share = ShareOf(count);
        IntermediateRewardPlace.Share = ShareOf(gift);
        StartFarmLevelBuildingsText.Text = $"{start}";
        FinishFarmLevelBuildingsText.Text = $"{finish}";
        IntermediateRewardBuildingsText.Text = $"{gift}";
        IntermediateRewardCheckmark.Active = _town.LastRewardClaimedProgressBuildingsCount >= gift;
        ProgressBuildingsCountText.SetTextFormat(BuildingCountTextTemplateId, count);
        _unclaimedProgressReward = _town.GetUnclaimedProgressReward();
        bool canClaim = _unclaimedProgressReward is { IsEmpty: false };
        ClaimRewardButton.Node.Active = canClaim;
        NextRewardText.Node.Active = !canClaim;
        NextRewardText.SetTextFormat(NextRewardTextTemplateId, (count < gift ? gift : finish) - count);

        float ShareOf(int buildings) => (buildings - start) / (float)(finish - start);
    }

    /// <summary>With how many buildings this level of the town begins, ends, and brings a gift on the way.</summary>
    private (int Start, int Finish, int Gift) GetCurLevelBuildings()
    {
        int level = _town.CurFarmLevel, last = _town.MaxLinearFarmLevel;
        MetaFarmEndlessLevelInfo endless = _town.FarmEndlessLevelInfo;
        if (level > last)
        {
            int start = _town.FarmLevelInfos[last].Buildings + endless.BuildingsInterval * (level - last);
            return (start, start + endless.BuildingsInterval, start + endless.IntermediateRewardInfos[0].Buildings);
        }
        MetaFarmLevelInfo info = _town.FarmLevelInfos[level];
        int finish = level == last ? endless.Buildings : _town.FarmLevelInfos[level + 1].Buildings;
        return (info.Buildings, finish, info.IntermediateRewardInfos[0].Buildings);
    }

    private void OnClaimRewardClick()
    {
        if (_unclaimedProgressReward is not { } reward) return;
        // It waits in the saved game before it counts as claimed, so that a game that ends in between has lost nothing.
        _rewards.Owe(RewardId, reward, _town.UpdateLastRewardClaimedProgressBuildingsCount);
        _windows.TryShowRewardWindow(reward, "Common", RewardId, RewardId);
        UpdateView();
    }
}
