/*
 * Tells the kinds of story event apart; Dialog is 0, so StoryLevelEventInfo sets Unknown
 * explicitly as its starting value.
 */
namespace Tillory.Common;

public enum StoryLevelEventType
{
    Dialog = 0,
    Unknown = 1,
}
