namespace Tillory.Behaviour.Gameplay;

/// <summary>An animal of the kitchen is happy about a level that was won.</summary>
public sealed class CookingMachineWinAnim : BaseFarmComponent
{
    public required FigureView Animation { get; init; }
    [AnimationName(nameof(Animation))] public required string WinAnimation { get; init; }
    public bool Loop { get; init; } = true;

    /// <summary>Another skin than the one it wears.</summary>
    [SkinName(nameof(Animation))] public string Skin { get; init; } = "";

    protected override void InitInternal(Level level) => Listen<LevelFinished>(OnLevelFinished);

    private void OnLevelFinished(LevelFinished level)
    {
        if (!level.LevelWon) return;
        if (Skin.Length > 0) Animation.Player.Skin = Skin;
        Animation.Player.TimeScale = 1;
        Animation.Player.Play(WinAnimation, Loop);
    }
}
