namespace Tillory.Ui;

/// <summary>A button in a list that does not move the list.</summary>
public sealed class DragInterceptingButton : Button, IKeepsDrags;
