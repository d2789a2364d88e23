namespace Tillory.Core.Controller.State;

/// <summary>The tries since the last win, for each kind of level.</summary>
public sealed class BoosterSuggestionControllerState : XmlNodeSerializable<BoosterSuggestionControllerState>
{
    public Dictionary<LevelIdType, int> LevelsLosses { get; } = new(3);

    [Saved("level_loss")]
    private List<LevelLoss> Losses
    {
        get => [.. LevelsLosses.Select(static losses => new LevelLoss { LevelType = losses.Key, Count = losses.Value })];
        set => value.ForEach(Add);
    }

    private void Add(LevelLoss loss)
    {
        if (loss.LevelType == LevelIdType.Unknown) Log.TraceError(FarmLogTag.State, "Unknown level id type, skipping");
        else if (!LevelsLosses.TryAdd(loss.LevelType, Math.Max(0, loss.Count)))
            Log.TraceErrorFormat(FarmLogTag.State, "Level id type '{0}' is already present in LevelLosses dictionary, skipping", loss.LevelType);
        else if (loss.Count < 0)
            Log.TraceErrorFormat(FarmLogTag.State,
                "Level loss count '{0}' for level id type '{1}' is less than zero, setting zero", loss.Count, loss.LevelType);
    }

    private sealed class LevelLoss : XmlNodeSerializable<LevelLoss>
    {
        [Saved("level_type")] public LevelIdType LevelType { get; init; } = LevelIdType.Unknown;
        [Saved("level_loss_count")] public int Count { get; init; }
    }
}
