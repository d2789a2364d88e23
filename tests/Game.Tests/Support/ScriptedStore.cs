namespace Tillory.Tests;

/// <summary>A store whose client runs beside the game and notes what it is told.</summary>
internal sealed class ScriptedStore : ISteamService
{
    public string SteamUserId => "me";
    public string AuthSessionTicket => "ticket";
    public bool HasAuthSessionTicket => true;
    public bool IsSteamDeck { get; init; }
    public HashSet<string> Achievements { get; } = [];
    public Dictionary<string, int> Stats { get; } = [];

    /// <summary>As of the last time they were stored.</summary>
    public Dictionary<string, int> StoredStats { get; private set; } = [];

    public void SetAchievement(string id) => Achievements.Add(id);

    public bool HasAchievement(string id) => Achievements.Contains(id);

    public void AddStat(string name, int value) => Stats[name] = GetStat(name) + value;

    public int GetStat(string name) => Stats.GetValueOrDefault(name);

    public void StoreStats() => StoredStats = new Dictionary<string, int>(Stats);

    public void ResetAchievements()
    {
        Achievements.Clear();
        Stats.Clear();
    }
}
