namespace Tillory.Core.Controller;

/// <summary>The store's client that runs beside the game.</summary>
public interface ISteamService
{
    string SteamUserId { get; }
    string AuthSessionTicket { get; }
    bool HasAuthSessionTicket { get; }

    /// <summary>The game runs on the store's own small console.</summary>
    bool IsSteamDeck { get; }

    /// <summary>The player has it in the store from now on.</summary>
    void SetAchievement(string id);

    bool HasAchievement(string id);

    void AddStat(string name, int value);

    int GetStat(string name);

    /// <summary>Until then the store keeps them only on this machine.</summary>
    void StoreStats();

    void ResetAchievements();
}
