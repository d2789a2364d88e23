namespace Tillory.Behaviour.Gameplay.Windows;

// The lessons about boosters. Whoever has learned what one does gets it for this level.
public sealed partial class PlayWindow
{
    private void OfferLessons()
    {
        Listen<TutorialFinished>(OnTutorialFinished);
        if (!NextLevelId.IsRegular) return;
        OfferBoosterLesson(NextLevelId).Forget(this);
        if (!_state.BoostersController.IsBoosterUnlockLevel(BoosterType.PanicButton, NextLevelId)) return;
        if (_state.ProgressController.GetLevelTries(NextLevelId) == 0) return;
        foreach (string lesson in ManuallyStartedTutorialNames.PanicButtonTutorialNames) _state.TutorialController.ResetTutorial(lesson);
    }

    /// <summary>Comes after what the level itself has to explain, and when the player has looked around in the shop.</summary>
    private async Task OfferBoosterLesson(LevelId level)
    {
        if (RunningLesson.IsActive)
        {
            await Frames.Until(() => !Controller.IsInteractable || !RunningLesson.IsActive && _windows.CurrentWindow == Controller);
            if (!Controller.IsInteractable || NextLevelId != level) return;
        }
        BoostersController boosters = _state.BoostersController;
        if (boosters.ForceActiveTutorialBoosterType != BoosterType.Unknown) return;
        foreach ((BoosterType type, string lesson) in ManuallyStartedTutorialNames.PreLevelBoosterTutorialNames)
        {
            if (!boosters.IsBoosterUnlockLevel(type, level) || boosters.IsUnlimitedBoosterActive(type)) continue;
            _state.TutorialController.ResetTutorial(lesson);
            EventManager.Fire(new TutorialWanted(lesson));
        }
    }

    /// <summary>Shows, once, what would have helped.</summary>
    private void ComfortAfterHardLevel(LevelDifficultyGrade grade)
    {
        if (!NextLevelId.IsRegular || grade == LevelDifficultyGrade.Normal || _recommendedBooster == BoosterType.Unknown) return;
        if (!_state.BoostersController.IsBoosterUnlocked(_recommendedBooster) || _state.BoostersController.IsAnyUnlimitedBoosterActive) return;
        EventManager.Fire(new TutorialWanted(ManuallyStartedTutorialNames.HardLevelLose));
    }

    private void OnTutorialFinished(TutorialFinished finished)
    {
        if (finished.ForceSkip) return;
        foreach ((BoosterType type, string lesson) in ManuallyStartedTutorialNames.PreLevelBoosterTutorialNames)
        {
            if (lesson != finished.TutorialName) continue;
            _state.BoostersController.ForceActivateTutorialBooster(type);
            BoosterButtonsContainer.GetWindowBoosterButton(type)?.TakeFree();
        }
    }
}
