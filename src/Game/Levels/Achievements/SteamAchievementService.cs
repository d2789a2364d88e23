namespace Tillory.Core.Controller;

/// <summary>The store has achievements of its own. It knows nothing of those without a name there.</summary>
public sealed class SteamAchievementService(ISteamService steam) : IAchievementService
{
    public void SaveStats() => steam.StoreStats();

    public void SetAchievement(AchievementInfo info)
    {
        if (info.SteamId.Length > 0) steam.SetAchievement(info.SteamId);
    }

    public bool GetAchievementStatus(AchievementInfo info) => info.SteamId.Length > 0 && steam.HasAchievement(info.SteamId);

    public int GetStat(AchievementInfo info) => info.SteamStatName.Length > 0 ? steam.GetStat(info.SteamStatName) : 0;

    public void AddStat(AchievementInfo info, int value)
    {
        if (info.SteamStatName.Length > 0) steam.AddStat(info.SteamStatName, value);
    }

    public void ResetAchievements() => steam.ResetAchievements();
}
