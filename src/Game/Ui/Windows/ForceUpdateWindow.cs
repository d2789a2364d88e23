namespace Tillory.Ui;

/// <summary>This client is too old; there is no way past it but an update.</summary>
public sealed class ForceUpdateWindow : BaseWindow;
