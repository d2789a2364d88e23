namespace Tillory.ContentBuilder.Sound;

/// <summary>One note for an instrument.</summary>
/// <param name="Pitch">in octaves above 1 Hz, at a time since the note began</param>
/// <param name="Length">seconds until it is let go</param>
/// <param name="Strength">1 is plain, more is harder</param>
/// <param name="Speech">what a voice says on it</param>
public sealed record Note(Func<double, double> Pitch, double Length, double Strength = 1, Speech? Speech = null);
