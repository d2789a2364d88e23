using Tillory.Engine;

namespace Tillory.Ui;

/// <summary>A popup: what it shows and what its buttons do. The template of the same name holds its looks.</summary>
public abstract class BaseWindow : Component;
