namespace Tillory.Engine;

/// <summary>The objects that a template has just made, in the order of their plans.</summary>
internal readonly record struct Built(Node[] Nodes);
