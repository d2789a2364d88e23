namespace Tillory.Behaviour.Gameplay;

/// <summary>Shows how a customer feels who is a plain picture and not a figure. Their joy lasts a second, and then they go.</summary>
public sealed class VisitorStaticView : GameComponent, IUpdate
{
    private const float HappyAnimDuration = 1;

    private readonly CustomTimer _happyTimer = new(HappyAnimDuration);

    public required Visitor Visitor { get; init; }
    public required SpriteView VisitorSprite { get; init; }
    public required Sprite Normal { get; init; }
    public required Sprite Angry { get; init; }
    public required Sprite Happy { get; init; }

    void IUpdate.Update()
    {
        if (Visitor.CurState == Visitor.State.Happy && _happyTimer.Tick(FarmPauseManager.Instance.CurDeltaTime)) Visitor.Free(true);
    }

    protected override void OnEnabled()
    {
        Listen<LevelFinished>(OnLevelFinished);
        Listen(Visitor.OnStateChanged, OnStateChanged);
        OnStateChanged(Visitor.CurState);
    }

    protected override void OnDisabled() => StopListening();

    private void OnStateChanged(Visitor.State state)
    {
        if (state != Visitor.State.LimitLossWaiting)
        {
            VisitorSprite.Sprite = state switch
            {
                Visitor.State.Happy => Happy,
                Visitor.State.Angry or Visitor.State.FinalAngry => Angry,
                _ => Normal,
            };
        }
        if (state == Visitor.State.Happy) _happyTimer.Reset();
        else if (state == Visitor.State.PreWaiting) Visitor.TryEndPreWaiting();
        else if (state == Visitor.State.FinalAngry) Visitor.Free(false);
    }

    private void OnLevelFinished(LevelFinished level) => VisitorSprite.Sprite = level.LevelWon ? Happy : Normal;
}
