namespace Tillory.Ui;

/// <summary>Tells something in one sentence, with one button.</summary>
public sealed class InformationWindow : BaseWindow;
