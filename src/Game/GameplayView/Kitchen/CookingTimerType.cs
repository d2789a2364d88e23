namespace Tillory.Behaviour.Gameplay;

/// <summary>What becomes of a finished dish that nobody takes.</summary>
public enum CookingTimerType
{
    Unknown = -1,
    Perishable = 0,
    Burnable = 1,
}
