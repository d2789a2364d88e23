namespace QN.Backend;

/// <summary>An event: somebody is logged in.</summary>
public readonly record struct BrainCloudLoginSuccess(UserInfo UserInfo, ConnectorType ConnectorType);
