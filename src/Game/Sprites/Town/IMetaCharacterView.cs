namespace Tillory.Common.SpriteSetups;

/// <summary>What the template of everybody who walks through the town must have.</summary>
public interface IMetaCharacterView;
