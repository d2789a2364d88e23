namespace Tillory.Events;

/// <summary>The player has joined a group of a test.</summary>
public readonly record struct ABTestStarted(string TestName, string TestGroup, string Reason);
