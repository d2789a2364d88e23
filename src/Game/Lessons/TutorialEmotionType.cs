namespace Tillory.Tutorial;

/// <summary>How somebody who speaks in a lesson feels.</summary>
public enum TutorialEmotionType
{
    Normal = 0,
    Happy = 1,
    Sad = 2,
}
