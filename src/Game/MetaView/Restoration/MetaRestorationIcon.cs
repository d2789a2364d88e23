using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>The hammer over what can be repaired next. A tap on it tells what that takes.</summary>
public sealed class MetaRestorationIcon : BaseTownComponent, ITownTapped, ILateUpdate
{
    /// <summary>From the middle of the picture to the tip of its tail.</summary>
    private const float TailLength = 57;
    private MetaCommonComponents _town = null!;
    private Node? _place;
    private string? _metaRestorationObjectName;
    private Vector2 _window;
    private bool _isHiddenByRestorationUnlockAnimation, _isInPlainView, _isWindowNew;

    /// <summary>While these lessons run, the player is to look at something else.</summary>
    private bool IsHiddenByTutorial => RunningLesson.Is(ManuallyStartedTutorialNames.MetaCompleteProgressReward)
        || RunningLesson.Is(ManuallyStartedTutorialNames.MetaHouseRestoration) && _metaRestorationObjectName == MetaController.MainHouse;

    public required SpriteView Picture { get; init; }

    /// <summary>The part of the world that it covers.</summary>
    public Rect Area => Picture.Bounds;

    /// <summary>However near or far one looks, it points at its own building and hangs over no other.</summary>
    public void LateUpdate()
    {
        if (_place == null) return;
        Vector3 tip = _place.Position;
        var hanging = new Vector3(tip.X, tip.Y + TailLength * Node.LocalScale.Y, Node.Position.Z);
        if (Node.Position != hanging) Node.Position = hanging;
        if (_town.Frame is { } frame) StayInPlainView(frame);
    }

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
        Listen(town.BuildManager.OnCurModeChanged, _ => OnBuildModeChanged());
        Listen(town.MetaController.OnMetaRestorationObjectStepUnlockShown, _ => UpdateIcon());
        Listen<TutorialStarted>(_ => UpdateIcon());
        Listen<TutorialFinished>(_ => UpdateIcon());
        UpdateIcon();
    }

    /// <summary>In a window of another shape it may hang behind a button. The menu is in its new place a frame later.</summary>
    private void StayInPlainView(TownFrame frame)
    {
        if (Changes(ref _window, Screen.Size))
        {
            _isWindowNew = true;
            return;
        }
        if (_isWindowNew && _isInPlainView && !frame.Shows(Area)) frame.ShowWhatWaits(_town);
        _isWindowNew = false;
        _isInPlainView = Node.Active && frame.Shows(Area);
    }

    /// <summary>Whoever has built something has looked around meanwhile, and the menu comes back over the town.</summary>
    private void OnBuildModeChanged()
    {
        UpdateIcon();
        if (Node.Active) _town.Frame?.RevealHalfSeen(Area);
    }

    private void SetHiddenByAnimation(bool isHidden)
    {
        _isHiddenByRestorationUnlockAnimation = isHidden;
        UpdateIcon();
    }

    private void UpdateIcon()
    {
        _place = null;
        _metaRestorationObjectName = null;
        if (_town.MetaController.GetNextRestorationObject() is { } next)
        {
            _metaRestorationObjectName = next.ObjectName;
            _place = BaseMetaRestorationAnimationController.Find(next.ObjectName, _town)?.GetRepairIconPosition(next.StepName);
        }
        Node.Active = _place != null && !_isHiddenByRestorationUnlockAnimation && _town.BuildManager.IsIdle && !IsHiddenByTutorial;
        LateUpdate();
    }
}
