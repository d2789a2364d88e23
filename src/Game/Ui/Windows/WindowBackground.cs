using Tillory.Engine;

namespace Tillory.Ui;

/// <summary>The one dimmed backdrop behind the topmost window.</summary>
public sealed class WindowBackground : Component;
