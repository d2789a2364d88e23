namespace Tillory.Common.Meta;

/// <summary>Tells what the people of a house wish for, or how soon they will have their next wish. Whoever taps the house hears them.</summary>
public sealed class MetaHouseView : MetaObjectPart<RuntimeMetaPlacedHouseState>, IUpdate, ITownTapped
{
    public required Node Root { get; init; }
    public required Image ResourceImage { get; init; }

    /// <summary>Empties until the next wish.</summary>
    public required Image TimerImage { get; init; }

    /// <summary>For people without a wish.</summary>
    public required Sprite SleepSprite { get; init; }

    private bool CanShow => State.IsReady && State.IsConnectedToMainRoad && Town.BuildManager.IsIdle
        && (State.IsCurQuestCompleted || Town.State.DefsController.GetFeature(FeatureNames.MetaHouseProductIndicators));

    public void OnTapped()
    {
        foreach (PlaceableMetaObjectDialogController voice in Thing.Node.GetAllBelow<PlaceableMetaObjectDialogController>())
            Town.MetaDialogManager.TryLetSpeak(voice);
    }

    public void Update()
    {
        Root.Active = CanShow;
        TimerImage.FillAmount = State is { IsCurQuestCompleted: true, IsGeneratingRequest: true } ? 1 - State.GeneratingRequestProgress : 0;
    }

    protected override void Begin()
    {
        Listen(State.OnRequestedResourceTypeChanged, ShowWish);
        ShowWish(State.RequestedResourceType);
        Update();
    }

    private void ShowWish(string resource) =>
        ResourceImage.Sprite = resource.Length > 0 ? Town.MetaResourcesSetup.GetResourceIcon(resource) : SleepSprite;
}
