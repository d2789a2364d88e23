namespace Tillory.Common.Meta;

/// <summary>
/// Something that is being built: its site grows, and when the time is over, dust covers the site and leaves a house. Whoever comes later finds the
/// house.
/// </summary>
public sealed class MetaObjectBuildingAnimationController : MetaObjectPart<BaseRuntimeMetaPlacedObjectState>, IUpdate
{
    private const float CompletionSeconds = 5;

    private readonly CancellationTokenSource _life = new();
    private MetaBuilders? _builders;
    private float _buildingTime;

    /// <summary>Where the dust rises in the end.</summary>
    public required Node BuildingAnimationParent { get; init; }

    public required Node BuildingIncompleteRoot { get; init; }
    public required Node BuildingCompleteRoot { get; init; }
    public required SpriteView BuildingSpriteRenderer { get; init; }

    /// <summary>From dug ground to walls.</summary>
    [NotNullOrEmptyCollection] public required List<Sprite> BuildingProgressSprites { get; init; }

    public required Template MetaBuilderAnimationTemplate { get; init; }

    public void Update()
    {
        if (State.IsBuildingComplete) Complete().Forget(this);
        else ShowProgress();
    }

    protected override void Begin()
    {
        if (State.IsBuildingComplete)
        {
            ShowFinished();
            return;
        }
        _buildingTime = Town.MetaController.GetObjectInfo(State.Type)?.BuildingTime.Sec ?? float.MaxValue;
        _builders = new MetaBuilders(State, MetaBuilderAnimationTemplate, Town);
        ShowProgress();
        UpdateBuilders();
        Listen(Town.BuildManager.OnCurModeChanged, _ => UpdateBuilders());
    }

    protected override void OnDestroyed()
    {
        _life.Cancel();
        _builders?.GoHome();
    }

    /// <summary>In the player's hand it looks as it will be some day.</summary>
    private void ShowProgress()
    {
        BuildingIncompleteRoot.Active = State.IsConnectedToGrid;
        BuildingCompleteRoot.Active = !State.IsConnectedToGrid;
        float progress = 1 - Math.Clamp(State.BuildingTimeLeft / _buildingTime, 0, 1);
        BuildingSpriteRenderer.Sprite = BuildingProgressSprites[Math.Min((int)(progress * BuildingProgressSprites.Count), BuildingProgressSprites.Count - 1)];
    }

    private void ShowFinished()
    {
        BuildingIncompleteRoot.Active = false;
        BuildingCompleteRoot.Active = true;
        Enabled = false;
    }

    private async Task Complete()
    {
        Enabled = false;
        StopListening();
        _builders?.GoHome();
        var dust = new MetaBuildingAnimationHelper(CompletionSeconds, [BuildingAnimationParent], ShowFinished, Town.MetaBuildingAnimationControllerPool);
        await dust.PlayAnimation(_life.Token);
    }

    /// <summary>While the player carries their site around, they wait somewhere else.</summary>
    private void UpdateBuilders()
    {
        _builders?.Show(State.Id != Town.BuildManager.CurPlacingBuildingId);
        if (Town.BuildManager.IsIdle) _builders?.Place();
    }
}
