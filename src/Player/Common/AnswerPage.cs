namespace Tillory.Ui;

/// <summary>A page over everything else that wants an answer of the player. The back key closes it, and nothing below it.</summary>
public abstract class AnswerPage<TAnswer> : GameComponent
{
    private readonly TaskCompletionSource<TAnswer> _answer = new();

    public required Button CloseButton { get; init; }

    /// <summary>The answer of whoever closes the page.</summary>
    protected abstract TAnswer Closed { get; }

    /// <param name="template">The page, among the game's resources.</param>
    /// <param name="missing">The answer when there is no such page.</param>
    public static async Task<TAnswer> Ask(string template, TAnswer missing)
    {
        if (Assets.Resource<Template>(template) is not { } found) return missing;
        Node page = found.Create();
        page.Keep();
        TAnswer answer = await page.Get<AnswerPage<TAnswer>>()!._answer.Task;
        page.Destroy();
        return answer;
    }

    protected void Answer(TAnswer answer) => _answer.TrySetResult(answer);

    protected override void OnStarted()
    {
        CloseButton.Clicked += () => Close();
        BackButtonListener.Instance.SubscribeWithOrder(Close, BackButtonListener.BackButtonWatcherTypeOrder.TutorialManager);
    }

    protected override void OnDestroyed()
    {
        BackButtonListener.SafeInstance?.Unsubscribe(Close);
        Close();
    }

    private bool Close()
    {
        Answer(Closed);
        return true;
    }
}
