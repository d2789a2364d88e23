namespace Tillory.Behaviour.Gameplay;

/// <summary>The figure of a station that never runs out: it looks up at a tap and is busy when the farmer takes something.</summary>
public sealed class FoodEmitterSkeletonAnim : BaseFarmComponent
{
    private Farmer _farmer = null!;
    private bool _isPlaying, _isTapAnimPlaying;

    [NotNull(checkTemplate: false)] public required FoodEmitterProvider FoodEmmiter { get; init; }
    public required FigureView Animation { get; init; }
    [AnimationName(nameof(Animation))] public required string CookingAnimation { get; init; }
    [AnimationName(nameof(Animation))] public required string IdleAnimation { get; init; }
    [SkinName(nameof(Animation))] public string Skin { get; init; } = "";

    /// <summary>From the tap until the farmer has been there.</summary>
    [AnimationName(nameof(Animation))] public string OnTapAnimationName { get; init; } = "";

    public bool LoopTapAnimation { get; init; }

    protected override void InitInternal(Level level)
    {
        _farmer = level.Farmer;
        Listen(FoodEmmiter.OnSuccessfulUse, OnSuccessfulUse);
        Listen(FoodEmmiter.OnEmitterClick, OnClick);
        Listen(FoodEmmiter.OnFarmerVisited, OnFarmerVisited);
        if (Skin.Length > 0) Animation.Player.Skin = Skin;
        ShowIdle();
    }

    private void OnSuccessfulUse()
    {
        if (_isPlaying) return;
        _isPlaying = true;
        _isTapAnimPlaying = false;
        Animation.Player.Play(CookingAnimation).Completed += () => _isPlaying = _isTapAnimPlaying = false;
        Animation.Player.Queue(IdleAnimation, loop: true);
    }

    private void OnClick()
    {
        if (OnTapAnimationName.Length == 0 || _isPlaying || _isTapAnimPlaying || !_farmer.CanTakeItem) return;
        _isTapAnimPlaying = true;
        Animation.Player.Play(OnTapAnimationName, LoopTapAnimation);
    }

    private void OnFarmerVisited()
    {
        if (_isTapAnimPlaying) ShowIdle();
    }

    private void ShowIdle()
    {
        _isPlaying = _isTapAnimPlaying = false;
        Animation.Player.Play(IdleAnimation, loop: true);
    }
}
