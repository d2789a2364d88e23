namespace Tillory.Server.Players;

/// <param name="Id">What the game shows in its settings. Opens nothing.</param>
public sealed record Profile(string Id, string Name);
