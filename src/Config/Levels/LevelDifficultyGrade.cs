/*
 * Grades a level's difficulty; a LevelInfo that gives none stays Normal.
 */
namespace Tillory.Common;

public enum LevelDifficultyGrade
{
    Normal = 0,
    Hard = 1,
    Superhard = 2,
}
