/*
 * Chooses one animation by stage and progress from the level that was picked for the food at
 * initialization. Stage changes look it up at progress 0, and progress calls look again while the
 * machine is working. Both end in Show, which compares the result with _curAnim and acts only on a
 * change. It then plays the old one's way out, and Begin sets the figure, the way in and the loop.
 */
namespace Tillory.Behaviour.Gameplay;

/// <summary>A figure that changes during a machine's work with one food: a dough that rises, then browns. Better foods may have another one.</summary>
public sealed class ComplexFoodCookingViewAnim : BaseFoodCookingView
{
    /// <summary>
    /// Stays null when the food has a level below 0, and then nothing is ever shown.
    /// </summary>
    private Level? _curLevel;
    private ProgressAnim? _curAnim;
    /// <summary>
    /// True only after an animation was found in _curLevel, which is why the progress call may use
    /// that without a null check.
    /// </summary>
    private bool _isActive;

    public required FigureView Animation { get; init; }

    /// <summary>Hidden while there is nothing to show.</summary>
    public Node? Root { get; init; }

    /// <summary>Empty for whatever the machine makes; its first level counts then.</summary>
    [FarmFoodName] public string FoodName { get; init; } = "";

    /// <summary>For each level of the food, from 0 on. The last one also stands for those beyond.</summary>
    [NotNullOrEmptyCollection] public List<Level> Levels { get; init; } = [];

    public override void CheckDescription()
    {
        foreach (ProgressAnim anim in Levels.SelectMany(static level => level.All))
            foreach (string name in anim.Names.Where(name => (anim.AnimationAsset ?? Animation.Figure)?.FindAnimation(name) == null))
                Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "ComplexFoodCookingViewAnim: wrong description, the figure has no animation \"{0}\"", name);
    }

    public override void OnCookingProgressChanged(float progress)
    {
        if (_isActive && FoodCooking.IsWorking) Show(_curLevel!.Find(FoodCooking.CurCookingStage, progress));
    }

    protected override void InitSpecific(Gameplay.Level level)
    {
        // With three levels, food level 1 takes Levels[1] and food level 5 takes Levels[2].
        int food = FoodName.Length == 0 ? 0 : level.CurLevelInfoProvider.GetCurFoodLevel(FoodName);
        if (food >= 0) _curLevel = Levels[Math.Min(food, Levels.Count - 1)];
    }

    /// <summary>
    /// The idle look does not depend on the food; in other stages a food other than the named one
    /// gives null, which hides the root and clears the player.
    /// </summary>
    protected override void OnCookingStageChanged(CookingStage stage, bool isInit) =>
        Show(stage == CookingStage.Idle || FoodName.Length == 0 || FoodCooking.CurFoodName == FoodName ? _curLevel?.Find(stage, 0) : null);

    private void Show(ProgressAnim? anim)
    {
        _isActive = anim != null;
        if (Root != null) Root.Active = _isActive;
        // Progress calls mostly find the same entry again; without this return each would start
        // the loop from its beginning.
        if (anim == _curAnim) return;
        ProgressAnim? last = _curAnim;
        _curAnim = anim;
        if (anim == null) Animation.Player.Clear();
        else if (last is { OutTransitionName.Length: > 0 }) BeginAfter(last.OutTransitionName, anim);
        else Begin(anim);
    }

    /// <summary>
    /// The new figure is set only in Begin, so the way out still plays on the figure it belongs to.
    /// </summary>
    private void BeginAfter(string transition, ProgressAnim anim) => Animation.Player.Play(transition).Completed += () => Begin(anim);

    private void Begin(ProgressAnim anim)
    {
        // The figure comes first, because the names that follow are those of its animations.
        if (anim.AnimationAsset != null) Animation.Figure = anim.AnimationAsset;
        FigurePlayer player = Animation.Player;
        bool hasTransition = anim.InTransitionAnimName.Length > 0;
        if (hasTransition) player.Play(anim.InTransitionAnimName);
        // After a way in the loop is queued behind it, otherwise it starts at once. A random start
        // moves only the loop; the way in still plays from its beginning.
        FigureEntry entry = hasTransition ? player.Queue(anim.ProgressAnimName, loop: true) : player.Play(anim.ProgressAnimName, loop: true);
        if (anim.RandomizeStart) entry.Time = Chance.Looks.Between(0, entry.Duration);
    }

    /// <summary>A stage that is not named shows nothing.</summary>
    public sealed class Level
    {
        public ProgressAnim? IdleAnim { get; init; }
        public List<ProgressEntry> CookingAnims { get; init; } = [];
        public ProgressAnim? ReadyAnim { get; init; }
        public List<ProgressEntry> OvercookingAnims { get; init; } = [];
        public ProgressAnim? PerishedAnim { get; init; }

        public IEnumerable<ProgressAnim> All =>
            new[] { IdleAnim, ReadyAnim, PerishedAnim }.OfType<ProgressAnim>().Concat(CookingAnims.Concat(OvercookingAnims).Select(static entry => entry.Anim));

        public ProgressAnim? Find(CookingStage stage, float progress) => stage switch
        {
            CookingStage.Idle => IdleAnim,
            CookingStage.Cooking => Find(CookingAnims, progress),
            CookingStage.Ready => ReadyAnim,
            CookingStage.Overcooking => Find(OvercookingAnims, progress),
            CookingStage.Perished => PerishedAnim,
            _ => null,
        };

        /// <summary>The last one goes on to the end.</summary>
        private static ProgressAnim? Find(List<ProgressEntry> entries, float progress)
        {
            // Entries must be sorted by FinishProgress, as the first match wins. With ends at 0.4
            // and 1, progress 0.3 gives the first and 0.4 already the second; at 1 none matches,
            // and the last is taken below.
            foreach (ProgressEntry entry in entries)
                if (progress < entry.FinishProgress) return entry.Anim;
            return entries.Count > 0 ? entries[^1].Anim : null;
        }
    }

    public sealed class ProgressEntry
    {
        public required ProgressAnim Anim { get; init; }

        /// <summary>Until then, from 0 to 1.</summary>
        public float FinishProgress { get; init; } = 1;
    }

    public sealed class ProgressAnim
    {
        public required string ProgressAnimName { get; init; }

        /// <summary>Another figure than the one that is there.</summary>
        public FigureData? AnimationAsset { get; init; }

        public string InTransitionAnimName { get; init; } = "";
        public string OutTransitionName { get; init; } = "";
        public bool RandomizeStart { get; init; }

        /// <summary>
        /// Transitions left empty are dropped, so that CheckDescription does not report them as
        /// missing.
        /// </summary>
        public IEnumerable<string> Names => new[] { ProgressAnimName, InTransitionAnimName, OutTransitionName }.Where(static name => name.Length > 0);
    }
}
