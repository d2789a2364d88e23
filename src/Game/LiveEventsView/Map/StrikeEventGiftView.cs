namespace Tillory.Events.Map;

/// <summary>The last place on the map. The gift stands behind it, and opens when the level is won.</summary>
public sealed class StrikeEventGiftView : StrikeEventDistrictView
{
    public required SpriteView GiftImage { get; init; }
    public required Sprite ClosedGiftSprite { get; init; }
    public required Sprite OpenedGiftSprite { get; init; }

    protected override void SetDistrictIconState(bool isLocked)
    {
        base.SetDistrictIconState(isLocked);
        GiftImage.Sprite = isLocked ? ClosedGiftSprite : OpenedGiftSprite;
    }
}
