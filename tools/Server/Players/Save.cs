using System.Text.Json;

namespace Tillory.Server.Players;

/// <param name="version">Counts the saves of this player.</param>
public sealed record Save(int version, JsonElement data);
