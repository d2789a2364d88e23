namespace Tillory.Common.Meta;

/// <content>Puts the town together from the saved game, and makes it agree with the configs.</content>
public sealed partial class RuntimeMetaGridState
{
    /// <summary>Comes once, first of all.</summary>
    public void Load(MetaGridState saved) => throw new NotImplementedException($"{saved}");
}
