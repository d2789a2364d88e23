namespace Tillory.Common;

/// <summary>The members of <see cref="BoosterType"/> that are boosters.</summary>
public static class BoosterTypes
{
    public static IReadOnlyList<BoosterType> All { get; } = [.. BaseEnumFactory<BoosterType>.GetValues().Where(static type => type != BoosterType.Unknown)];

    /// <summary>Those that the player chooses before a level.</summary>
    public static IReadOnlyList<BoosterType> PreGame { get; } = [.. All.Where(IsPreGame)];

    /// <summary>The panic button is pressed while a level runs.</summary>
    public static bool IsPreGame(this BoosterType type) => type is not (BoosterType.Unknown or BoosterType.PanicButton);
}
