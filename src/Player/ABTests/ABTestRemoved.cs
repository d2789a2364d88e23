namespace Tillory.Events;

/// <summary>The player has left a group of a test.</summary>
public readonly record struct ABTestRemoved(string TestName, string TestGroup, string Reason);
