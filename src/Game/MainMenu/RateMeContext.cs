namespace Tillory.MainMenu;

/// <summary>Takes the answer of a <see cref="RateMeWindow"/> to whoever opened it.</summary>
public sealed class RateMeContext
{
    public PlayerChoice CurInitialChoice { get; set; } = PlayerChoice.Close;

    public enum PlayerChoice
    {
        Rate = 0,
        Feedback = 1,
        Close = 2,
    }
}
