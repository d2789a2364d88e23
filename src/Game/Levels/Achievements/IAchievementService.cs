namespace Tillory.Core.Controller;

/// <summary>Whoever else keeps the player's achievements. The game relies on its own record only.</summary>
public interface IAchievementService
{
    void SaveStats();

    void SetAchievement(AchievementInfo info);

    bool GetAchievementStatus(AchievementInfo info);

    int GetStat(AchievementInfo info);

    void AddStat(AchievementInfo info, int value);

    void ResetAchievements();
}

/// <summary>Nobody does.</summary>
public sealed class DisabledAchievementService : IAchievementService
{
    public void SaveStats() { }

    public void SetAchievement(AchievementInfo info) { }

    public bool GetAchievementStatus(AchievementInfo info) => false;

    public int GetStat(AchievementInfo info) => 0;

    public void AddStat(AchievementInfo info, int value) { }

    public void ResetAchievements() { }
}
