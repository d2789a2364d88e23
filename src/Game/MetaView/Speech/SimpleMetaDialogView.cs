namespace Tillory.Common.Meta;

/// <summary>The bubble of somebody with nothing else above them.</summary>
public sealed class SimpleMetaDialogView : BaseMetaDialogView;
