namespace Tillory.Core.Controller.State;

/// <summary>How a level went so far.</summary>
public sealed class LevelState(LevelId levelId)
{
    public LevelId LevelId { get; } = levelId;

    /// <summary>Of the last finished try; -1 while one is running.</summary>
    public int Score { get; set; }

    /// <summary>How often it was begun.</summary>
    public int Tries { get; set; }
}
