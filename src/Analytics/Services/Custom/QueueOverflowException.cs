namespace QN.Analytics.Custom.Exceptions;

/// <summary>A report, never thrown: so much waited for the service that the oldest events had to go.</summary>
public sealed class QueueOverflowException(string message) : Exception(message);
