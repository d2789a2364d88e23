namespace Tillory.Engine;

/// <summary>How many seconds one animation takes to blend into another.</summary>
public sealed record FigureMix(int From, int To, float Seconds);
