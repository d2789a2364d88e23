namespace Tillory.Autotest;

/// <summary>What one try has brought.</summary>
public readonly record struct LevelRunResult(int SoftGained, int ComboSoftGained = 0);
