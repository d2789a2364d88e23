/*
 * Moves MoveRoot between two places and switches the figure's animation whenever the cooking stage
 * changes. InitSpecific picks the set of stage entries for the food's level, and without that set
 * no stage starts anything. OnCookingStageChanged ends the move under way and passes the new
 * stage's entry to Start, which plays the moving animation; on arrival Stop changes to the other
 * one.
 */
using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>A figure that walks while a machine works: to its place of work, and back. Better foods may have another one.</summary>
public sealed class FoodCookingMoveAnim : BaseFoodCookingView
{
    /// <summary>
    /// Null until InitSpecific has chosen, and still null afterwards if the food's level is
    /// negative.
    /// </summary>
    private LevelMoveAnim? _anims;
    private Motion? _move;

    public required FigureView Animation { get; init; }
    public required Node MoveRoot { get; init; }
    [FarmFoodName] public required string FoodName { get; init; }

    /// <summary>For each level of the food, from 0 on. The last one also stands for those beyond.</summary>
    [NotNullOrEmptyCollection] public List<LevelMoveAnim> LevelMoveAnims { get; init; } = [];

    public override void CheckDescription()
    {
        foreach (StageMoveAnim anim in LevelMoveAnims.SelectMany(static level => level.All))
        {
            // Names are looked up in the figure that the stage brings, or else in the present one.
            // If there is neither, both names are reported.
            FigureData? figure = anim.AnimationAsset ?? Animation.Figure;
            foreach (string name in new[] { anim.MoveAnimName, anim.StopAnimName }.Where(name => figure?.FindAnimation(name) == null))
                Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "the figure of {0} has no animation \"{1}\"", FoodName, name);
        }
    }

    protected override void InitSpecific(Level level)
    {
        int food = level.CurLevelInfoProvider.GetCurFoodLevel(FoodName);
        // With three entries, level 1 takes the second and level 5 the third; the lower bound is
        // covered by the check for a negative level.
        if (food >= 0) _anims = LevelMoveAnims[Math.Min(food, LevelMoveAnims.Count - 1)];
    }

    protected override void OnCookingStageChanged(CookingStage stage, bool isInit)
    {
        // Runs even if the new stage has no entry, and before Start, so that two motions do not
        // pull at MoveRoot at once.
        _move?.Complete();
        if (_anims?.Find(stage) is { } anim) Start(anim);
    }

    private void Start(StageMoveAnim anim)
    {
        // The goal is read once here, so moving FinishPos later does not redirect a walk that has
        // begun.
        Vector3 end = anim.FinishPos.Position;
        MoveRoot.Position = anim.StartPos.Position;
        _move = MoveRoot.MoveTo(end, anim.MoveDuration).Eased(Ease.Linear).OwnedBy(this).On(MotionClock.Manual).OnDone(() => Stop(anim));
        // Has to come before Play, which looks for the animation on the figure's player. The
        // figure stays for later stages that name none of their own.
        if (anim.AnimationAsset != null) Animation.Figure = anim.AnimationAsset;
        Play(anim.MoveAnimName, isRandom: true);
    }

    private void Stop(StageMoveAnim anim)
    {
        // If another animation has taken over the player in the meantime, arrival leaves it alone.
        if (Animation.Player.Current?.Name == anim.MoveAnimName) Play(anim.StopAnimName, anim.RandomizeOnStop);
    }

    private void Play(string animation, bool isRandom)
    {
        FigureEntry entry = Animation.Player.Play(animation, loop: true);
        // Beginning at a random point of the loop keeps figures with the same animation from
        // moving in step.
        if (isRandom) entry.Time = Chance.Looks.Between(0, entry.Duration);
    }

    /// <summary>Where the figure goes in each stage. In a stage that is not named it stays as it is.</summary>
    public sealed class LevelMoveAnim
    {
        public StageMoveAnim? IdleAnim { get; init; }
        public StageMoveAnim? CookingAnim { get; init; }
        public StageMoveAnim? ReadyAnim { get; init; }
        public StageMoveAnim? OvercookingAnim { get; init; }
        public StageMoveAnim? PerishedAnim { get; init; }

        /// <summary>
        /// OfType drops the null entries, so CheckDescription goes through just the stages that are
        /// named.
        /// </summary>
        public IEnumerable<StageMoveAnim> All => new[] { IdleAnim, CookingAnim, ReadyAnim, OvercookingAnim, PerishedAnim }.OfType<StageMoveAnim>();

        public StageMoveAnim? Find(CookingStage stage) => stage switch
        {
            CookingStage.Idle => IdleAnim,
            CookingStage.Cooking => CookingAnim,
            CookingStage.Ready => ReadyAnim,
            CookingStage.Overcooking => OvercookingAnim,
            CookingStage.Perished => PerishedAnim,
            _ => null,
        };
    }

    public sealed class StageMoveAnim
    {
        /// <summary>Another figure than the one that is there.</summary>
        public FigureData? AnimationAsset { get; init; }

        public required string MoveAnimName { get; init; }

        /// <summary>Once it has arrived.</summary>
        public required string StopAnimName { get; init; }

        /// <summary>Seconds.</summary>
        public required float MoveDuration { get; init; }

        public bool RandomizeOnStop { get; init; }
        public required Node StartPos { get; init; }
        public required Node FinishPos { get; init; }
    }
}
