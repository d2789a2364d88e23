using static Tillory.MainMenu.RateMeContext;

namespace Tillory.MainMenu;

/// <summary>Asks the player to rate the game, or to tell us what is missing.</summary>
[WindowContent(WindowContentType.RateMe)]
public sealed class RateMeWindow : BaseWindow
{
    private RateMeContext _context = null!;

    public required Button RateButton { get; init; }

    /// <summary>There only if somebody would read it.</summary>
    public required Button FeedbackButton { get; init; }

    public void Init(RateMeContext context, RateMeController rateMe)
    {
        _context = context;
        rateMe.SetShown();
        Listen(RateButton, () =>
        {
            rateMe.SetStopped();
            Answer(PlayerChoice.Rate);
        });
        FeedbackButton.Node.Active = CustomerSupport.IsThere;
        Listen(FeedbackButton, () => Answer(PlayerChoice.Feedback));
        Controller.Show();

        void Answer(PlayerChoice choice)
        {
            context.CurInitialChoice = choice;
            OnHide();
        }
    }

    public override void OnHide()
    {
        _context.CurInitialChoice ??= PlayerChoice.Close;
        base.OnHide();
    }
}
