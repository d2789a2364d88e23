namespace Tillory.Tutorial.Dialogs;

/// <summary>Tells the story that comes before the next level, and opens the kitchen after it when the story wants that.</summary>
public sealed class StoryManager : ImmortalSingleton<StoryManager>
{
    private bool _isBrokenOff;

    public required DialogManager DialogManager { get; init; }

    private static GameState State => GameState.Instance;
    private static LoadingService Loading => FarmContext.Instance.LoadingService;

    /// <summary>The story counts as told, and nothing follows from it.</summary>
    public void BreakOff()
    {
        _isBrokenOff = true;
        DialogManager.Clear();
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Instance != this) return;
        Listen<StoryWanted>(_ => TryShowStory());
        Listen(Loading.OnSceneLeft, _ => BreakOff());
    }

    private void TryShowStory()
    {
        if (RunningStory.IsActive || State.StoryController.GetCurLevelConfig() is not { } story) return;
        RunningStory.IsActive = true;
        _isBrokenOff = false;
        Tell(story).Forget(this);
    }

    /// <summary>Whatever happens, it is told once.</summary>
    private async Task Tell(StoryLevelInfo story)
    {
        try
        {
            foreach (StoryLevelEventInfo told in story.Events)
            {
                if (_isBrokenOff) break;
                if (told.Type != StoryLevelEventType.Dialog)
                {
                    Log.TraceErrorFormat(FarmLogTag.Story, "StoryManager.NextEvent: unsupported StoryLevelEventType '{0}'", told.Type);
                    _isBrokenOff = true;
                }
                else if (!State.DialogController.IsDialogFinished(told.Id))
                    await DialogManager.StartDialog(told.Id);
            }
            State.StoryController.SetLevelFinished(story.LevelGlobalIndex);
            // Somebody else may have led the player away meanwhile.
            if (!_isBrokenOff && !Loading.IsActive && story.Events is [.., { StartLevelOnFinish: true }])
                await StartLevel(State.ProgressController.LevelToPlay);
        }
        finally
        {
            RunningStory.IsActive = false;
            DialogManager.Clear();
        }
    }

    /// <summary>Whoever has no life left sees what is missing. A machine that has arrived is handed over in the same window.</summary>
    private async Task StartLevel(LevelId level)
    {
        if (!State.LivesController.CanStartLevel || State.UpgradesDeliveryController.CanFinishAnyDelivery)
        {
            DialogManager.Clear();
            new CommonWindowHelper(FarmContext.Instance.WindowManager).TryShowPlayWindow(level);
            return;
        }
        State.LevelController.StartLevel(level, [], recommendedPreLevelBoosterActive: false);
        await Loading.LoadFarmAsync(level.FarmName);
    }
}
