using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>
/// Lets the farmer stand, run, carry, cheer and despair. Left and right are sides of the screen while
/// he faces right; facing left he is drawn mirrored, with the trays changed over.
/// </summary>
public sealed class FarmerAnimationController : BaseFarmComponent, IUpdate
{
    private const float CharacterAcceleratorAnimTimeScale = 1.5f, TurnMixDuration = .1f;

    /// <summary>One level after the other he cheers or despairs in another way.</summary>
    private static int _winAnimationCount, _loseAnimationCount;

    private Level _level = null!;
    private bool _isReversed, _isMoving, _hasLeft, _hasRight, _isFireActive;

    public required FigureView Animation { get; init; }

    /// <summary>What he leaves behind when nothing can stop him.</summary>
    public required FigureView FireAnimation { get; init; }

    /// <summary>Where the trays hang, by the sides of the screen while he faces right.</summary>
    public required BoneFollower LeftHolder { get; init; }

    public required BoneFollower RightHolder { get; init; }
    public required Node LeftTrayRoot { get; init; }
    public required Node RightTrayRoot { get; init; }

    [SkinName(nameof(Animation))] public string RollersSkinName { get; init; } = "default";
    [BoneName(nameof(Animation))] public required string LeftBoneName { get; init; }
    [BoneName(nameof(Animation))] public required string RightBoneName { get; init; }
    [AnimationName(nameof(Animation)), NotNullOrEmptyCollection] public List<string> WinAnimationNames { get; init; } = [];
    [AnimationName(nameof(Animation)), NotNullOrEmptyCollection] public List<string> LoseAnimationNames { get; init; } = [];

    /// <summary>With no tray, with one on the left, one on the right, and both.</summary>
    [AnimationName(nameof(Animation)), Count(4, true)] public List<string> WaitAnimationNames { get; init; } = [];

    /// <inheritdoc cref="WaitAnimationNames"/>
    /// <remarks>On skates nobody stands still.</remarks>
    [AnimationName(nameof(Animation)), Count(4, true)] public List<string> AcceleratedWaitAnimationNames { get; init; } = [];

    /// <inheritdoc cref="WaitAnimationNames"/>
    [AnimationName(nameof(FireAnimation)), Count(4, true)] public List<string> FireWaitAnimationNames { get; init; } = [];

    public required RunAnimationSetup NormalRunAnimationSetup { get; init; }
    public required RunAnimationSetup AcceleratedRunAnimationSetup { get; init; }
    public required RunAnimationSetup FireAnimationSetup { get; init; }

    void IUpdate.Update()
    {
        if (!IsInit || !_level.FarmManager.IsLevelActive) return;
        Farmer farmer = _level.Farmer;
        (bool IsReversed, bool IsMoving, bool HasLeft, bool HasRight) now =
            (!farmer.MovingController.IsMovingRight, farmer.MovingController.IsMoving, !farmer.LeftHand.IsEmpty, !farmer.RightHand.IsEmpty);
        if (now == (_isReversed, _isMoving, _hasLeft, _hasRight)) return;
        float mixDuration = now.IsReversed == _isReversed ? 0 : TurnMixDuration;
        (_isReversed, _isMoving, _hasLeft, _hasRight) = now;
        RestartAnim(mixDuration);
    }

    protected override void InitInternal(Level level)
    {
        _level = level;
        _isFireActive = FireAnimation.Node.Active = level.Pace.Now.Walking > 1;
        if (_isFireActive)
        {
            Animation.Player.Skin = RollersSkinName;
            Animation.Player.TimeScale = CharacterAcceleratorAnimTimeScale;
        }
        RestartAnim();
        Listen<LevelFinished>(OnLevelFinished);
        Listen<LoseBoosterUsed>(OnLoseBoosterUsed);
        Listen(level.FarmManager.OnPreLevelLost, Lose);
    }

    private void RestartAnim(float mixDuration = 0)
    {
        (bool left, bool right) = _isReversed ? (_hasRight, _hasLeft) : (_hasLeft, _hasRight);
        int trays = (left ? 1 : 0) + (right ? 2 : 0);
        var scale = new Vector2(_isReversed ? -1 : 1, 1);
        Animation.Node.LocalScale = FireAnimation.Node.LocalScale = scale;
        (LeftHolder.Bone, RightHolder.Bone) = _isReversed ? (RightBoneName, LeftBoneName) : (LeftBoneName, RightBoneName);
        RunAnimationSetup run = _isFireActive ? AcceleratedRunAnimationSetup : NormalRunAnimationSetup;
        List<string> wait = _isFireActive ? AcceleratedWaitAnimationNames : WaitAnimationNames;
        Play(Animation, _isMoving ? run.Choose(trays) : wait[trays], mixDuration);
        if (_isFireActive) Play(FireAnimation, _isMoving ? FireAnimationSetup.Choose(trays) : FireWaitAnimationNames[trays], mixDuration);
        UpdateTrays(_hasLeft, _hasRight);
    }

    private static void Play(FigureView figure, string animation, float mixDuration)
    {
        FigureEntry entry = figure.Player.Play(animation, loop: true);
        if (mixDuration > 0) entry.MixDuration = mixDuration;
    }

    private void UpdateTrays(bool left, bool right)
    {
        LeftTrayRoot.Active = left;
        RightTrayRoot.Active = right;
    }

    private void OnLevelFinished(LevelFinished level)
    {
        if (level.LevelWon) PlayNext(WinAnimationNames, ref _winAnimationCount);
        else Lose();
    }

    private void Lose() => PlayNext(LoseAnimationNames, ref _loseAnimationCount);

    private void PlayNext(List<string> names, ref int count)
    {
        UpdateTrays(false, false);
        Animation.Player.Play(names[count++ % names.Count], loop: false);
    }

    private void OnLoseBoosterUsed(LoseBoosterUsed _) => RestartAnim();

    /// <summary>Ways to run, by what he carries. Chance picks one each time.</summary>
    public sealed class RunAnimationSetup
    {
        [NotNullOrEmptyCollection] public List<string> RunAnimationNames { get; init; } = [];
        [NotNullOrEmptyCollection] public List<string> RunLeftTrayAnimationNames { get; init; } = [];
        [NotNullOrEmptyCollection] public List<string> RunRightTrayAnimationNames { get; init; } = [];
        [NotNullOrEmptyCollection] public List<string> RunBothTraysAnimationNames { get; init; } = [];

        public string Choose(int trays)
        {
            List<string> names = trays switch
            {
                0 => RunAnimationNames,
                1 => RunLeftTrayAnimationNames,
                2 => RunRightTrayAnimationNames,
                _ => RunBothTraysAnimationNames,
            };
            return names[Chance.Looks.Next(names.Count)];
        }
    }
}
