namespace Tillory.Autotest;

/// <summary>The game does not go on as the test player expects.</summary>
public sealed class AutotestException(string message) : Exception(message);
