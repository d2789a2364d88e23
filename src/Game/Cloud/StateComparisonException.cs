namespace Tillory.Core.Controller;

/// <summary>A stored game lacks something that every saved game has. Only for the log.</summary>
public sealed class StateComparisonException(string message) : Exception(message);
