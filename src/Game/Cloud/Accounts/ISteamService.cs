namespace Tillory.Core.Controller;

/// <summary>The store's client that runs beside the game.</summary>
public interface ISteamService
{
    string SteamUserId { get; }
    string AuthSessionTicket { get; }
    bool HasAuthSessionTicket { get; }
}
