namespace Tillory.Events.Windows;

/// <summary>Makes room for the bar of a road in a window that most levels show without it.</summary>
public sealed class StrikeEventProgressBarPlaceholder : BaseTemplatePlaceholder<StrikeEventProgressBar>
{
    private CancellationTokenSource _loading = new();

    /// <inheritdoc cref="StrikeEventProgressBar.Init"/>
    public void Init(int nextLevelIndex, StrikeEventController strikeEvent)
    {
        _loading = new CancellationTokenSource();
        Load(nextLevelIndex, strikeEvent, _loading.Token).Forget(this);
    }

    public void InitDisabled() => Node.Active = false;

    public void ShowProgress(int wonLevelIndex) => Asset?.PlayProgressAnim(wonLevelIndex);

    public void Deinit()
    {
        _loading.Cancel();
        Asset?.Deinit();
    }

    private async Task Load(int nextLevelIndex, StrikeEventController strikeEvent, CancellationToken cancel)
    {
        if (await EnsureAsset(cancel) is not { } bar || cancel.IsCancellationRequested) return;
        Node.Active = true;
        bar.Init(nextLevelIndex, prepareRegressAnim: false, strikeEvent);
    }
}
