using System.Numerics;

namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows what has lost a level with a limit: for a moment there is light only on the burnt dish, the lost customer or the bin.</summary>
public sealed class FarmLimitLossAnim : BaseFarmComponent, ILimitLossAnim
{
    private const float HoleRadius = 130, HoleBackgroundAlpha = .7f, AnimDuration = 3, PopTime = .35f, ContainerShift = 500;

    private Level _level = null!;

    /// <summary>Shown only while the player is told.</summary>
    public required Node Root { get; init; }

    /// <summary>The limit and the words. It makes room for the light.</summary>
    public required Node Container { get; init; }

    public required Image LimitIcon { get; init; }
    public required LocaleTextDynamic Text { get; init; }

    public async Task PlayAnim(LevelLimitType limitType, FarmPauseManager pauseManager)
    {
        if (FindTarget(limitType) is not { } target || HoleScreen.Instance is not { } screen)
        {
            Log.TraceErrorFormat(FarmLogTag.Gameplay, "Couldn't find target for limit '{0}'", limitType.ConvertToString());
            return;
        }
        pauseManager.PauseBy(this);
        try
        {
            Vector2 center = HoleTarget.GetMiddleGetter(target)();
            screen.Reset();
            screen.InterceptTaps = true;
            screen.CurAlpha = HoleBackgroundAlpha;
            screen.ShowHole(center, HoleRadius, consumeTaps: true);
            Show(limitType, center);
            double end = Time.UnscaledNow + AnimDuration;
            await Frames.Until(() => Time.UnscaledNow >= end || !this.IsAlive());
        }
        finally
        {
            screen.Reset();
            Root.Active = false;
            pauseManager.UnpauseBy(this);
        }
    }

    protected override void InitInternal(Level level)
    {
        _level = level;
        Root.Active = false;
    }

    private Node? FindTarget(LevelLimitType limitType) => limitType switch
    {
        LevelLimitType.NoTrash => Scenes.Find<TrashPlace>()?.Node,
        LevelLimitType.NoLoseCustomer =>
            _level.VisitorPlacesController.VisitorPlaces.Find(static seat => seat.Visitor is { HaveActiveSlots: true, IsLeaving: true })?.VisitorViewRoot,
        LevelLimitType.NoBurn => Scenes.FindAll<FoodCooking>().Find(static cooking => cooking.CurCookingStage == CookingStage.Perished)?.Node
            ?? Scenes.FindAll<FoodPlace>().Find(static place => place.CurFood is { BaseFoodStage: FoodStage.Overcooked })?.Node,
        _ => null,
    };

    private void Show(LevelLimitType limitType, Vector2 center)
    {
        LimitIcon.Sprite = _level.CurLevelInfoProvider.SharedSpriteSetup.GetLevelLimitSprite(limitType);
        Text.SetText("Gameplay.LimitLoss." + limitType.ConvertToString());
        Root.Active = true;
        Container.LocalPosition = new Vector3(0, ChooseHeight(center), 0);
        Container.LocalScale = default;
        Container.ScaleTo(1, PopTime).Eased(Ease.OutBack).OwnedBy(this);
    }

    /// <summary>The middle of the window, or else above or below it, wherever the light is not.</summary>
    private float ChooseHeight(Vector2 center)
    {
        Vector3 light = Root.ToLocal(new Vector3(center, 0));
        Vector2 room = Container.AddRect().Size / 2 + new Vector2(HoleRadius);
        return new float[] { 0, ContainerShift, -ContainerShift }.FirstOrDefault(height => MathF.Abs(light.X) >= room.X
            || MathF.Abs(light.Y - height) >= room.Y);
    }
}
