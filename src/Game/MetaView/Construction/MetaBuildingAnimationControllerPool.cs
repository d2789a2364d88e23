namespace Tillory.Common.Meta;

/// <summary>Keeps the dust and the hammers that cover a house while it becomes another one.</summary>
public sealed class MetaBuildingAnimationControllerPool : GameComponent;
