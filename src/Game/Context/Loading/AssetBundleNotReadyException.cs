namespace Tillory.Ui;

/// <summary>A piece of a scene is wanted before its bundle is there.</summary>
public sealed class AssetBundleNotReadyException(string message) : Exception(message);
