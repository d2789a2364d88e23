using System.Numerics;

namespace Tillory.Common.Meta;

/// <summary>Lets the player see how something in the town is repaired. Until it is whole, they can tap nothing.</summary>
public sealed class MetaRestorationUnlockAnimation : BaseTownComponent
{
    private const float FlightDuration = 1, ReturnDuration = .6f;

    private MetaCommonComponents _town = null!;
    private Vector2? _cameFrom;

    private MetaCameraAnimationController Flights => _town.MetaCameraAnimationController;

    public EventBus<MetaRestorationStep> OnRestorationUnlockAnimationStarted { get; } = new();
    public EventBus<MetaRestorationStep> OnRestorationUnlockAnimationFinished { get; } = new();

    /// <summary>Flies to the building.</summary>
    public void CenterCamera(MetaRestorationStep step)
    {
        if (BaseMetaRestorationAnimationController.Find(step.ObjectName, _town) is not { } view) return;
        Vector3 from = Flights.Camera.Node.Position, place = view.UnlockAnimationCameraFocusPosition.Position;
        _cameFrom = new Vector2(from.X, from.Y);
        Flights.GlideTo(new Vector2(place.X, place.Y), FlightDuration).Forget(this);
    }

    /// <summary>
    /// The building stood beside its window. Without the window the player sees again what they saw before, and the next repair, unless there is something
    /// else to see.
    /// </summary>
    public void ReturnCamera()
    {
        if (_cameFrom is not { } place || !EventSystem.Enabled) return;
        _cameFrom = null;
        Flights.GlideTo(_town.Frame?.FindPlaceBeforeRepair(place, _town) ?? place, ReturnDuration).Forget(this);
    }

    public void PlayRestorationUnlockAnimation(MetaRestorationStep step)
    {
        if (BaseMetaRestorationAnimationController.Find(step.ObjectName, _town) is { } view) Play(view, step).Forget(this);
    }

    protected override void InitInternal(MetaCommonComponents town) => _town = town;

    private async Task Play(BaseMetaRestorationAnimationController view, MetaRestorationStep step)
    {
        using (EventSystem.Block())
        {
            OnRestorationUnlockAnimationStarted.Fire(step);
            EventManager.Fire(new MetaRestorationUnlockAnimationStarted(step.ObjectName, step.StepName));
            try
            {
                await view.PlayUnlockAnimation(step.StepName);
                // With no dust to be had that was at once, and the town does not know of the step yet.
                await Frames.Next();
            }
            catch (OperationCanceledException)
            {
                // The town was left meanwhile.
            }
            catch (Exception exception)
            {
                Log.TraceException(exception);
            }
        }
        OnRestorationUnlockAnimationFinished.Fire(step);
        EventManager.Fire(new MetaRestorationUnlockAnimationFinished(step.ObjectName, step.StepName));
        if (!this.IsAlive()) return;
        foreach (string lesson in ManuallyStartedTutorialNames.AfterRepairTutorialNames) EventManager.Fire(new TutorialWanted(lesson));
        ReturnCamera();
    }
}
