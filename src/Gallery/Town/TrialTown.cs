namespace Tillory.Gallery;

/// <summary>The whole town, repaired and at work, for somebody who has won all levels.</summary>
public sealed class TrialTown : GalleryTown
{
    /// <summary>Neighbours want more and more from level to level.</summary>
    protected override void Prepare(GameState state)
    {
        ProgressController progress = state.ProgressController;
        while (!progress.IsLastRegularLevelWon) progress.FinishLevel(progress.NextRegularLevelId, 0, true);
        foreach (MetaRestorationObjectInfo info in Model.RestorationObjectInfos)
            foreach (MetaRestorationObjectStepInfo step in info.StepInfos) Model.SetRestorationObjectStepUnlockShown(info.Name, step.Name);
    }
}
