namespace Tillory.Autotest;

/// <summary>What is told of the levels while they are played.</summary>
public interface IAutotestReports
{
    /// <summary>Takes a picture and sends it, beside the game.</summary>
    void LogScreenshot();

    /// <summary>Tells how much memory the game takes.</summary>
    void LogPerformance(int levelIndex);

    void LogLevelComplete(LevelId levelId, LevelResult result);
}
