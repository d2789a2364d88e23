namespace QN.Backend;

/// <summary>An event: a call to the backend has failed.</summary>
public readonly record struct BrainCloudRequestError(int Status, int Code, string Error);
