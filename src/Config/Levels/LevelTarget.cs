namespace Tillory.Common;

/// <summary>What is counted to win a level.</summary>
public enum LevelTarget
{
    Points = 0,
    Likes = 1,
    Dishes = 2,
    Unknown = -1,
}
