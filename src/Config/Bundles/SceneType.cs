/*
 * Sorts scenes by kind; a SceneName of kind Unknown is never valid.
 */
namespace Tillory.Core.Common;

public enum SceneType
{
    Unknown = 0,
    EntryPoint = 1,
    Start = 2,
    MainMenu = 3,
    Loading = 4,
    Common = 5,
    Farm = 6,
    StrikeEvent = 7,
}
