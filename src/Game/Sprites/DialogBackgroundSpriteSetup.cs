namespace Tillory.Common.SpriteSetups;

/// <summary>What lies behind those who speak in a dialog.</summary>
public sealed class DialogBackgroundSpriteSetup : Record
{
    public required string Id { get; init; }
    public required Sprite Sprite { get; init; }
}
