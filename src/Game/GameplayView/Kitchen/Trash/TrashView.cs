namespace Tillory.Behaviour.Gameplay;

/// <summary>The lid of the trash. When the farmer has no room left the whole thing draws the eye.</summary>
public sealed class TrashView : BaseFarmComponent, IUpdate
{
    public required TrashPlace TrashPlace { get; init; }
    public required Node OpenRoot { get; init; }
    public required Node ClosedRoot { get; init; }
    public required SpriteHighlightAnimation SpriteShinyAnim { get; init; }

    void IUpdate.Update()
    {
        if (TrashPlace.IsRecommended) SpriteShinyAnim.Play();
        else SpriteShinyAnim.Stop();
    }

    protected override void InitInternal(Level level)
    {
        Show(false);
        Listen(TrashPlace.OnIsOpenChanged, Show);
    }

    private void Show(bool isOpen)
    {
        OpenRoot.Active = isOpen;
        ClosedRoot.Active = !isOpen;
    }
}
