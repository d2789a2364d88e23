namespace Tillory.Core.Controller;

/// <summary>The event after the last level, which collects suns.</summary>
public sealed class EndlessGameplayController(
    ISavedGame owner, TimeController time, DefsController defs, ProgressController progress, BalanceController balance, LivesController lives,
    BoostersController boosters, FarmController farm, CollectiblesController collectibles, MetaController meta)
    : RecordController<EndlessGameplayControllerState>(owner)
{
    public override string Name => "endless";

    public bool IsActive => Saved.IsActive;
    public int PumpkinsCompleted => Saved.PumpkinsCompleted;
    public int PumpkinIndex => Saved.PumpkinIndex;
    public int CurStageIndex => Saved.StageIndex;
    public int Suns => Saved.Suns;
    public int TotalSuns => Saved.TotalSuns;

    public void AddSuns(int suns) { }
}
