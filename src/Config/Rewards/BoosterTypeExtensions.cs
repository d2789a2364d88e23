namespace Tillory.Common;

public static class BoosterTypeExtensions
{
    /// <summary>The player chooses it before a level. The panic button is pressed while one runs.</summary>
    public static bool IsPreGame(this BoosterType type) => type is not (BoosterType.Unknown or BoosterType.PanicButton);
}
