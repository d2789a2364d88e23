using Tillory.Events.Windows;

namespace Tillory.Tests;

/// <summary>The window of the suns, opened by a player who has won every level and gathered enough for the first gift.</summary>
public sealed class SunWindowTests : IDisposable
{
    private readonly MenuGame _game = new(PlayedGame.Won);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_gift_comes_once_when_the_suns_end_while_its_chest_opens()
    {
        EndlessGameplayController suns = _game.State.EndlessGameplayController;
        int soft = _game.State.BalanceController.Soft + suns.NextReward!.Soft;
        suns.AddSuns(suns.CurPumpkinStagesSuns[0]);
        Scenes.Find<MainMenuStarter>()!.WindowsHelper.TryShowEndlessGameplayEventInProgressWindow();
        for (int i = 0; i < 100 && _game.Windows.CurrentWindow is not { IsVisible: true, Window: EndlessGameplayEventWindow }; i++) _game.Wait(.1f);
        EndSuns();
        Assert.True(suns.TryFinishEventByTimer());
        _game.Wait(5);
        Assert.Equal((soft, 0), (_game.State.BalanceController.Soft, suns.CurStageIndex));
        Assert.Empty(_game.State.RewardController.PendingRewardIds);
        Assert.IsType<EndlessGameplayEventWindow>(_game.Windows.CurrentWindow?.Window);
    }

    /// <summary>They have not seen it before.</summary>
    [Fact]
    public void Whoever_comes_home_after_a_chest_was_filled_sees_the_next_one()
    {
        EndlessGameplayController suns = _game.State.EndlessGameplayController;
        suns.OnInProgressWindowShown();
        while (suns.PumpkinsCompleted == 0) suns.Advance();
        for (int visit = 0; visit < 2; visit++)
        {
            MainThread.Post(static () => FarmContext.Instance.LoadingService.LoadMainMenu());
            _game.Wait(1);
            _game.Until("PlayButton");
            _game.Wait(1);
            Assert.Equal(visit == 0, _game.Windows.HasActiveWindow<EndlessGameplayEventWindow>());
            _game.Windows.HideAllWindows(force: true);
        }
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void Each_chest_needs_a_fifth_more_than_the_one_before()
    {
        EndlessGameplayController suns = _game.State.EndlessGameplayController;
        foreach (int[] needs in (int[][])[[20, 50, 100], [24, 60, 120], [29, 72, 144]])
        {
            Assert.Equal(needs, suns.CurPumpkinStagesSuns);
            for (int chests = suns.PumpkinsCompleted; suns.PumpkinsCompleted == chests;) suns.Advance();
        }
    }

    private void EndSuns() => PlayedGame.Configure(_game.State.DefsController.EndlessConfig!.CommonInfo,
        """<common suns_per_level="10" stages_finish_mult="1.2" event_end_date="2026-05-03"/>""");
}
