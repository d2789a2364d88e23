namespace Tillory.Common.Meta;

/// <summary>Covers places with dust and hammers for a time, and tells when what lies below may change.</summary>
/// <param name="buildTime">Seconds.</param>
/// <param name="buildingAnimationRoots">Their scale is that of the dust.</param>
public sealed class MetaBuildingAnimationHelper(
    float buildTime, IReadOnlyList<Node> buildingAnimationRoots, Action onWorkInTransitionFinished, MetaBuildingAnimationControllerPool pool)
{
    private MetaBuildingAnimationController[] _controllers = [];

    /// <summary>When all dust is used elsewhere, everything changes at once.</summary>
    /// <param name="cancel">Stops the work. Nothing changes any more then.</param>
    public async Task PlayAnimation(CancellationToken cancel)
    {
        if (buildingAnimationRoots.Count == 0 || !pool.CanGetMetaBuildingAnimationControllers(buildingAnimationRoots.Count))
        {
            onWorkInTransitionFinished();
            return;
        }
        _controllers = pool.GetMetaBuildingAnimationControllers(buildingAnimationRoots.Count);
        _controllers[0].OnWorkInTransitionFinished.Subscribe(this, onWorkInTransitionFinished);
        for (int i = 0; i < _controllers.Length; i++) _controllers[i].Node.SetParent(buildingAnimationRoots[i], keepWorldPlace: false);
        // Given back at once, or the dust would go with the places that it covers.
        await using CancellationTokenRegistration end = cancel.Register(GiveBack);
        await Task.WhenAll(_controllers.Select(controller => controller.Play(buildTime, cancel).AsTask()));
        GiveBack();
    }

    private void GiveBack()
    {
        if (_controllers.Length > 0) _controllers[0].OnWorkInTransitionFinished.Unsubscribe(onWorkInTransitionFinished);
        foreach (MetaBuildingAnimationController controller in _controllers) pool.ReturnToPool(controller);
        _controllers = [];
    }
}
