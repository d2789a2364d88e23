namespace Tillory.Core.Controller;

/// <summary>Decides by chance whether the cat drops in on the next level. Starting the game anew does not change it.</summary>
public sealed class FarmCatController(ISavedGame owner, FarmController farm, ProgressController progress) : RecordController<FarmCatControllerState>(owner)
{
    public override string Name => "farm_cat";

    public bool NextLevelHasCat => Saved.NextLevelHasCat;

    public override void Init() => Listen<LevelFinished>(OnLevelFinished);

    public override void PostLoad()
    {
        // The saved id does not tell endless levels from others.
        if (progress.NextLevelId is { } next && (next.FarmName, next.LevelIndex) != (Saved.NextLevelId?.FarmName, Saved.NextLevelId?.LevelIndex)) Decide();
    }

    private void OnLevelFinished(LevelFinished finished) => Decide();

    private void Decide()
    {
        Saved.NextLevelId = progress.NextLevelId;
        Saved.NextLevelHasCat = Saved.NextLevelId is { IsValid: true } next && Chance.Game.Next(100) < farm.GetFarmCatAppearChance(next.FarmName);
        Owner.Save();
    }
}
