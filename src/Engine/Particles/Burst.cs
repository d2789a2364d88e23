namespace Tillory.Engine;

/// <summary>Many particles at once, at a time of the playback.</summary>
public readonly record struct Burst(float Time, int Count);
