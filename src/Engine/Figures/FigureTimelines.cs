namespace Tillory.Engine;

public enum BoneChannel : byte
{
    /// <summary>One value a key: radians, counter-clockwise.</summary>
    Turn,

    /// <summary>Two values a key: units added to the bone's offset.</summary>
    Move,

    /// <summary>Two values a key: factors along the bone's own axes.</summary>
    Scale,
}

/// <summary>Moves a bone. Between two keys the value swings from one to the other, slow at both ends: share = (1 - cos(pi * time share)) / 2.</summary>
public sealed record BoneTimeline(int Bone, BoneChannel Channel, float[] Times, float[] Values);

/// <summary>Fades a slot, swinging between its keys like a bone.</summary>
public sealed record AlphaTimeline(int Slot, float[] Times, float[] Values);

/// <summary>Switches a slot's picture at each key; -1 shows nothing. Before the first key the slot keeps what it had.</summary>
public sealed record PictureTimeline(int Slot, float[] Times, int[] Pictures);

public sealed record FigureEvent(float Time, string Name);
