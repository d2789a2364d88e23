namespace Tillory.Behaviour.Gameplay;

/// <summary>A figure that looks and moves as good as an upgrade is.</summary>
public sealed class StartLevelDependentAnim : BaseFarmComponent
{
    [FarmUpgradeType] public required string UpgradeName { get; init; }
    public required FigureView Animation { get; init; }

    /// <summary>For each level of the upgrade, from 0 on. The last one also stands for those beyond.</summary>
    [NotNullOrEmptyCollection] public List<Anim> Animations { get; init; } = [];

    protected override void InitInternal(Level level)
    {
        Anim anim = Animations[Math.Clamp(level.CurLevelInfoProvider.GetCurUpgradeLevel(UpgradeName), 0, Animations.Count - 1)];
        Animation.Figure = anim.AnimationAsset;
        Animation.Player.Skin = anim.Skin;
        Animation.Player.Play(anim.AnimationName, anim.Loop);
    }

    public sealed class Anim
    {
        public required FigureData AnimationAsset { get; init; }
        [SkinName(nameof(AnimationAsset))] public string Skin { get; init; } = "";
        [AnimationName(nameof(AnimationAsset))] public required string AnimationName { get; init; }
        public bool Loop { get; init; } = true;
    }
}
