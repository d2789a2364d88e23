using static Tillory.MainMenu.RateMeContext;

namespace Tillory.MainMenu;

/// <summary>Asks the player to rate the game, or to tell us what is missing.</summary>
public sealed class RateMeWindow : BaseWindow
{
    public required Button RateButton { get; init; }
    public required Button FeedbackButton { get; init; }

    public void Init(RateMeContext context, RateMeController rateMe)
    {
        rateMe.SetShown();
        RateButton.Clicked += () =>
        {
            rateMe.SetStopped();
            Answer(PlayerChoice.Rate);
        };
        FeedbackButton.Clicked += () => Answer(PlayerChoice.Feedback);
        Controller.Show();

        void Answer(PlayerChoice choice)
        {
            context.CurInitialChoice = choice;
            OnHide();
        }
    }

    public override void Deinit()
    {
        RateButton.RemoveAllListeners();
        FeedbackButton.RemoveAllListeners();
    }
}
