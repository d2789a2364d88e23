namespace Tillory.Playtester;

/// <summary>Somebody who has come home from a level: learns what there is to learn, and repairs what they can pay for.</summary>
internal sealed class Homecoming(Headless game, Action step)
{
    private const int MostTaps = 20;

    private static MetaCommonComponents Town => Scenes.Find<MetaCommonComponents>()!;

    public List<MetaRestorationStep> Repair()
    {
        List<MetaRestorationStep> repaired = [];
        Action<MetaRestorationStep> note = repaired.Add;
        Town.MetaController.OnMetaRestorationObjectStepUnlockShown.Subscribe(this, note);
        do Learn();
        while (TryRepairNext());
        Town.MetaController.OnMetaRestorationObjectStepUnlockShown.Unsubscribe(note);
        return repaired;
    }

    private void Learn()
    {
        WaitUntil(static () => Pupil.IsInLesson, seconds: 1);
        for (int taps = 0; Pupil.IsInLesson; taps++)
        {
            if (taps > MostTaps) throw new TimeoutException($"Nobody gets through {RunningLesson.CurTutorialName}, step {RunningLesson.CurTutorialStepIndex}.");
            game.Look();
            // A good place has been found for whatever is to be built.
            if (Town.BuildManager.IsPlacingBuilding) game.Tap("Done/Button");
            else Pupil.Tap(game);
            Rest();
        }
    }

    private bool TryRepairNext()
    {
        if (Town.MetaController.GetNextRestorationObject() is not { } next) return false;
        Town.Windows.TryShowMetaRestorationWindow(next.ObjectName);
        WaitUntil(static () => Scenes.Find<MetaRestorationWindow>() is { Controller.IsVisible: true });
        MetaRestorationWindow window = Scenes.Find<MetaRestorationWindow>()!;
        bool canRepair = window.RestoreButton.Node.ActiveInTree;
        game.Tap(canRepair ? "Restore" : "Panel/Close");
        Rest();
        return canRepair;
    }

    /// <summary>Until whatever the last tap began is over.</summary>
    private void Rest()
    {
        WaitUntil(static () => false, seconds: 1);
        WaitUntil(static () => EventSystem.Enabled);
    }

    private void WaitUntil(Func<bool> condition, float seconds = 30)
    {
        for (int frames = (int)(seconds * 30); frames > 0 && !condition(); frames--) step();
    }
}
