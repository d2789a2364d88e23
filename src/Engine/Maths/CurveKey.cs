namespace Tillory.Engine;

/// <summary>A point through which a <see cref="Curve"/> goes.</summary>
public readonly record struct CurveKey(float Time, float Value);
