using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>The hammer over what can be repaired next. A tap on it tells what that takes.</summary>
public sealed class MetaRestorationIcon : BaseTownComponent, ITownTapped
{
    private const string HouseLesson = "MetaHouseRestoration";

    private MetaCommonComponents _town = null!;
    private string? _metaRestorationObjectName;
    private bool _isHiddenByRestorationUnlockAnimation;

    /// <summary>While these lessons run, the player is to look at something else.</summary>
    private bool IsHiddenByTutorial => RunningLesson.Is(ManuallyStartedTutorialNames.MetaCompleteProgressReward)
        || RunningLesson.Is(HouseLesson) && _metaRestorationObjectName == MetaController.MainHouse;

    public required SpriteView Picture { get; init; }

    /// <summary>The part of the world that it covers.</summary>
    public Rect Area => Picture.Bounds;

    public void OnTapped()
    {
        if (_metaRestorationObjectName is { } name && !IsHiddenByTutorial) _town.Windows.TryShowMetaRestorationWindow(name);
    }

    protected override void InitInternal(MetaCommonComponents town)
    {
        _town = town;
        MetaRestorationUnlockAnimation repairs = town.MetaRestorationUnlockAnimation;
        Listen(repairs.OnRestorationUnlockAnimationStarted, _ => SetHiddenByAnimation(true));
        Listen(repairs.OnRestorationUnlockAnimationFinished, _ => SetHiddenByAnimation(false));
        Listen(town.BuildManager.OnCurModeChanged, _ => UpdateIcon());
        Listen(town.MetaController.OnMetaRestorationObjectStepUnlockShown, _ => UpdateIcon());
        Listen<TutorialStarted>(_ => UpdateIcon());
        Listen<TutorialFinished>(_ => UpdateIcon());
        UpdateIcon();
    }

    private void SetHiddenByAnimation(bool isHidden)
    {
        _isHiddenByRestorationUnlockAnimation = isHidden;
        UpdateIcon();
    }

    private void UpdateIcon()
    {
        Node? place = null;
        _metaRestorationObjectName = null;
        if (_town.MetaController.GetNextRestorationObject() is { } next)
        {
            _metaRestorationObjectName = next.ObjectName;
            place = BaseMetaRestorationAnimationController.Find(next.ObjectName, _town)?.GetRepairIconPosition(next.StepName);
        }
        Node.Active = place != null && !_isHiddenByRestorationUnlockAnimation && _town.BuildManager.IsIdle && !IsHiddenByTutorial;
        if (place != null) Node.Position = new Vector3(place.Position.X, place.Position.Y, Node.Position.Z);
    }
}
