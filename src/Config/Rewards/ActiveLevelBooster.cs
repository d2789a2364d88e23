/*
 * Pairs a booster with where it came from, fixed at construction and compared by value.
 */
namespace Tillory.Core.Controller;

/// <summary>A booster in force in the current level.</summary>
public sealed record ActiveLevelBooster
{
    public ActiveLevelBooster(LevelBoosterContextType contextType, BoosterType boosterType)
    {
        ContextType = contextType;
        BoosterType = boosterType;
        // One Unknown is enough for the error. It is only logged: the object is still made and
        // keeps the values given.
        if (contextType != LevelBoosterContextType.Unknown && boosterType != BoosterType.Unknown) return;
        Log.TraceErrorFormat(FarmLogTag.Gameplay, "Invalid ActiveLevelBooster: booster type '{0}', context type '{1}'",
            boosterType.ConvertToString(), contextType.ConvertToString());
    }

    public LevelBoosterContextType ContextType { get; }

    public BoosterType BoosterType { get; }
}
