namespace Tillory.Ui;

/// <summary>Opens windows where no scene does: for the bar above the scenes, and on the event's map.</summary>
public sealed class CommonWindowHelper(WindowManager windowManager) : BaseWindowsHelper(windowManager)
{
    protected override IRewardProcessor RewardProcessor { get; } = new CommonRewardProcessor(GameState.Instance);
}
