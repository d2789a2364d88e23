namespace QN.Backend;

/// <summary>An event: a login was given up.</summary>
public readonly record struct BrainCloudLoginFailure(ICloudConnector Connector, Exception Exception);
