namespace QN.Backend;

/// <summary>There was no network to log in through.</summary>
public sealed class NetworkNotAvailableException : Exception;
