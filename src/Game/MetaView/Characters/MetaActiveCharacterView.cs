namespace Tillory.Common.Meta;

/// <summary>Somebody who walks through the town.</summary>
public sealed class MetaActiveCharacterView : GameComponent, IMetaCharacterView;
