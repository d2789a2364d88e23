namespace Tillory.Ui;

/// <summary>Says, for as long as it is so, that what the player does is not saved. Whoever cooks hears it after the level: it would lie over a machine.</summary>
public sealed class SaveSign : GameComponent, IUpdate
{
    public required Node Plate { get; init; }

    public void Update() => Plate.Active = GameState.Instance is { IsSaveFailing: true, LevelController.CurLevelId: null };
}
