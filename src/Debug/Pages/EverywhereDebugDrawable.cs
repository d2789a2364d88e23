/*
 * Draws small extra controls on top of whatever scene is running. Draw first offers to end a
 * running lesson or story, then shows the performance overlay, then picks controls by the type of
 * the current window. The update window has the longest path: its two buttons log out or reset the
 * save, and both end in Restart, which hides the window and loads the entry point again.
 */
using Tillory.Starter.DebugDrawables.Menus;

namespace Tillory.Utils.DebugGUI;

/// <summary>What makers want over any scene: the way out of a lesson or a story, and what a window knows but does not tell players.</summary>
public sealed class EverywhereDebugDrawable : IDebugDrawable
{
    private static GameState State => GameState.Instance;

    /// <summary>
    /// Null when the scene has no FarmStarter; the window cases that need a level then do not
    /// match.
    /// </summary>
    private static Level? Level => Scenes.Find<FarmStarter>()?.Level;

    public void Draw()
    {
        if (RunningLesson.IsActive && GridButton("Finish tutorial", 0, 0)) TutorialManager.Instance?.FinishTutorial(forceSkip: true);
        if (RunningStory.IsActive && GridButton("Finish story", 0, 0)) StoryManager.Instance?.BreakOff();
        if (PerformanceOverlayHelper.IsOverlayShown) PerformanceOverlayHelper.Draw();
        // With no window open the value is null and none of the cases applies.
        switch (FarmContext.Instance.WindowManager.CurrentWindow?.Window)
        {
            case ForceUpdateWindow window:
                Draw(window);
                break;
            case SettingsWindow when MiscDebugMenu.ShowCurrencyTestButton:
                if (GridButton("Currency test", 0, 0)) State.UpdateController.CheatConvertCurrency();
                break;
            case PreLoseWindow when Level is { FarmManager: var result }:
                GridLabel($"Total visitor served: {result.TotalVisitorServed}\nTotal dish served: {result.TotalDishesServed}", 0, 0);
                break;
            case WinWindow when Level is { CurLevelInfoProvider.LevelId.IsEndless: true, FarmManager: var result }:
                GridLabel($"Dishes: {result.TotalDishesServed}, Pumpkin: {State.EndlessGameplayController.Saved.PumpkinIndex}", 0, 0);
                break;
        }
    }

    /// <summary>Testers need not wait for a newer version.</summary>
    private static void Draw(ForceUpdateWindow window)
    {
        GridLabel($"Reason: {window.Reason}", 0, 0);
        // Logging out or resetting is offered for just this one reason; for others the label
        // stands alone.
        if (window.Reason != ForceUpdateReason.SaveFromFuture) return;
        if (GridButton("Logout", 0, 1)) LogOut(window);
        if (GridButton("Reset save", 0, 2)) ResetSave(window).Forget(window);
    }

    private static void LogOut(ForceUpdateWindow window)
    {
        // Without an authorized login there is nothing to log out from, so an error is logged, and
        // the restart follows all the same.
        if (State.CloudController.IsAuthorizedLoggedIn) State.CloudController.AuthorizedLogout();
        else Log.TraceError(FarmLogTag.Behaviour, "ForceUpdateWindow.OnGUI: unsupported scenario – save from future when not auth logged in");
        Restart(window);
    }

    private static async Task ResetSave(ForceUpdateWindow window)
    {
        CheatHelper.ResetMachine();
        State.StateController.ResetRemoteState();
        // The remote reset runs on after the call returns. Restarting before it ends would load
        // the entry point while the old remote state may still be there.
        await Frames.Until(static () => !State.StateController.IsInProgress);
        Restart(window);
    }

    private static void Restart(ForceUpdateWindow window)
    {
        window.OnHide();
        FarmContext.Instance.LoadingService.LoadEntryPoint();
    }
}
