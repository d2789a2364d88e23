namespace Tillory.Events.Map;

/// <summary>What people at a place feel.</summary>
public enum BubbleType
{
    None = 0,
    Wait = 1,
    Happy = 2,
    Sad = 3,
}
