namespace Tillory.Playtester;

/// <summary>How one level went.</summary>
/// <param name="Level">Counted from 0.</param>
/// <param name="Tries">1 for the first.</param>
/// <param name="Progress">What was reached of the level's goal.</param>
/// <param name="IsBroken">The level's rule was broken.</param>
/// <param name="Soft">The player's money afterwards.</param>
public readonly record struct Play(string Farm, int Level, bool IsWon, int Tries, float Seconds, int Progress, int Served, int Soft, bool IsBroken);
