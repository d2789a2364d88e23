namespace QN.Backend;

/// <param name="Url">The backend's address without a path.</param>
/// <param name="SecretKey">Signs every call, and is never sent.</param>
/// <param name="Version">The program's.</param>
public readonly record struct ConnectorSettings(string Url, string SecretKey, string AppId, string Version);
