/*
 * Writes the current number, then starts the roll; needs Init first.
 */
namespace Tillory.Ui;

/// <summary>The player's lives.</summary>
public sealed class LivesBalanceAnimText : BaseBalanceAnimText
{
    public void UpdateLives(int lives)
    {
        UpdateText();
        SetNextValue(lives);
    }
}
