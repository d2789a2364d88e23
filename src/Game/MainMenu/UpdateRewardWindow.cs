namespace Tillory.MainMenu;

/// <summary>Tells what an update has changed for this player. Its button waits until that can have been read.</summary>
[WindowContent(WindowContentType.UpdateReward)]
public sealed class UpdateRewardWindow : BaseWindow
{
    private Motion? _reading;

    /// <summary>Seconds.</summary>
    public float InactiveTime { get; init; } = 5;

    public required Button GetRewardButton { get; init; }
    public required LocaleTextDynamic DescText { get; init; }

    public void Init(UpdateController update)
    {
        DescText.SetText("MainMenu.UpdateRewardWindow.Desc_" + update.MigrationCohort);
        Listen(GetRewardButton, OnHide);
        GetRewardButton.Interactable = false;
        _reading = Motion.Sequence(this).Wait(InactiveTime).OnDone(() => GetRewardButton.Interactable = true);
        Controller.Show();
    }

    public override void Deinit() => _reading?.Kill();
}
