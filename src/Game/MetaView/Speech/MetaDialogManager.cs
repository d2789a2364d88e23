namespace Tillory.Common.Meta;

/// <summary>Lets somebody in the town say something now and then.</summary>
public sealed class MetaDialogManager : BaseTownComponent
{
    protected override void InitInternal(MetaCommonComponents town) { }
}
