namespace Tillory.Events;

/// <summary>The cloud has answered with the version of the save that it holds.</summary>
/// <param name="ShouldReplace">The cloud's save is to take the place of this device's.</param>
public readonly record struct LastUpdatedCloudVersionChanged(int LastUpdatedVersion, bool ShouldReplace);
