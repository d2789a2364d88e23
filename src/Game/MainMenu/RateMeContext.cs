namespace Tillory.MainMenu;

/// <summary>Takes the answer of a <see cref="RateMeWindow"/> to whoever opened it.</summary>
public sealed class RateMeContext
{
    /// <summary>Null while the player was not asked.</summary>
    public PlayerChoice? CurInitialChoice { get; set; }

    public enum PlayerChoice
    {
        Rate = 0,
        Feedback = 1,
        Close = 2,
    }
}
