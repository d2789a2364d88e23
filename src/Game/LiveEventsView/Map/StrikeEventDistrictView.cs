using System.Numerics;

namespace Tillory.Events.Map;

/// <summary>One level's place on the map, with the piece of road that leads to it.</summary>
public class StrikeEventDistrictView : GameComponent
{
    private const float RoadOpenAnimationLength = 4, RoadFadeAnimationLength = 1.3f, RoadRest = .15f, TagHop = 40;

    private Motion? _road;

    public required SpriteView DistrictIcon { get; init; }
    public required Sprite LockedDistrictSprite { get; init; }
    public required Sprite UnlockedDistrictSprite { get; init; }

    /// <summary>The way from the place before to this one, as long as it is still to go.</summary>
    public required SpriteView StartRoadIcon { get; init; }

    /// <summary>The same way, gone. It fills from there to here.</summary>
    public required SpriteView RoadIcon { get; init; }

    public required StrikeEventDistrictTrucksController TrucksController { get; init; }
    public required BubblesDisplay BubblesDisplay { get; init; }
    public required SmilesDisplay SmilesDisplay { get; init; }

    /// <summary>Says where the player is.</summary>
    public required Node Geotag { get; init; }

    /// <summary>The level is won.</summary>
    public void SetCompleted()
    {
        SetState(isLocked: false, isNext: false);
        StartRoadIcon.Node.Active = false;
        RoadIcon.FillAmount = 1;
        TrucksController.Init();
        SmilesDisplay.StartHappyLoop();
    }

    /// <summary>The level is the next one.</summary>
    public void SetStarted()
    {
        SetState(isLocked: true, isNext: true);
        TrucksController.InitDisabled();
        BubblesDisplay.StartLoop(BubbleType.Wait);
        _road = Motion.Sequence(this)
            .Then(StartRoadIcon.FadeTo(0, RoadFadeAnimationLength))
            .With(Geotag.JumpLocallyTo(new Vector2(Geotag.LocalPosition.X, Geotag.LocalPosition.Y), TagHop, RoadFadeAnimationLength, jumps: 2))
            .Wait(RoadRest)
            .Then(StartRoadIcon.FadeTo(1, RoadFadeAnimationLength)).Wait(RoadRest)
            .Looped();
    }

    public void SetDisabled()
    {
        SetState(isLocked: true, isNext: false);
        TrucksController.InitDisabled();
    }

    /// <summary>The level was won just now: the road is drawn, and then everybody there is happy.</summary>
    public Motion UnlockRoad()
    {
        SetState(isLocked: true, isNext: false);
        return _road = RoadIcon.FillTo(1, RoadOpenAnimationLength).OnDone(() =>
        {
            SetCompleted();
            SetHappy();
        });
    }

    /// <summary>The road broke here.</summary>
    public void SetSad() => ShowFeeling(BubbleType.Sad);

    public void SetHappy() => ShowFeeling(BubbleType.Happy);

    protected virtual void SetDistrictIconState(bool isLocked) => DistrictIcon.Sprite = isLocked ? LockedDistrictSprite : UnlockedDistrictSprite;

    private void ShowFeeling(BubbleType type)
    {
        SmilesDisplay.ShowIntensive(type);
        BubblesDisplay.StartLoop(type);
    }

    private void SetState(bool isLocked, bool isNext)
    {
        _road?.Kill();
        SetDistrictIconState(isLocked);
        StartRoadIcon.Node.Active = true;
        StartRoadIcon.Alpha = 1;
        RoadIcon.FillAmount = 0;
        Geotag.Active = isNext;
    }
}
