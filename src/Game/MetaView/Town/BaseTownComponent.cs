namespace Tillory.Common.Meta;

/// <summary>A component of the town's scene that is there from the beginning. It is given the town as soon as everything stands in its place.</summary>
public abstract class BaseTownComponent : BaseGameComponent<MetaCommonComponents>;
