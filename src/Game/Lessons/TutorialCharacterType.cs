namespace Tillory.Tutorial;

/// <summary>Who speaks in a lesson.</summary>
public enum TutorialCharacterType
{
    Revoz = 0,
    Razorez = 1,
}
