/*
 * While the menu is idle, Update first handles a waiting result of the state controller, and
 * considers an upload only in a frame without one.
 */
namespace Tillory.MainMenu;

/// <summary>Keeps the cloud's copy fresh while nothing else happens in the menu, and looks at what the cloud answers.</summary>
public sealed class PlayerStateMainMenuHandler : BaseGameComponent<MainMenuStarter>, IUpdate
{
    private MainMenuWindowsHelper? _windows;

    public bool HasPendingResult => State.StateController is { HasResult: true, IsInProgress: false };

    private static GameState State => GameState.Instance;

    public void Update()
    {
        // Until InitInternal has run _windows is null, which fails the pattern too, so nothing
        // happens before that.
        if (_windows is not { HasWindows: false, IsPlayerBuilding: false } || RunningStory.IsActive || FarmContext.Instance.LoadingService.IsActive) return;
        if (HasPendingResult)
        {
            State.StateController.TryHandleStateResult();
            return;
        }
        CloudController cloud = State.CloudController;
        // The two flags must differ, so exactly one kind of login is needed: with neither or both
        // nothing is uploaded.
        if (State.SavedWithoutUpload && cloud.IsAnonymousLoggedIn != cloud.IsAuthorizedLoggedIn && State.StateController.IsAllowedByTime)
            State.SaveAndUpload(important: false);
    }

    protected override void InitInternal(MainMenuStarter scene) => _windows = scene.WindowsHelper;
}
