namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>A food that the player can serve from now on.</summary>
public sealed class WinWindowFoodItem : GameComponent
{
    private const float PopTime = .3f, HideTime = .23f;

    /// <summary>From back to front, as many as the largest dish has foods.</summary>
    [NotNullOrEmptyCollection] public List<Image> Icons { get; init; } = [];

    public void Init(IReadOnlyList<Sprite> sprites)
    {
        Node.Active = sprites.Count > 0;
        for (int i = 0; i < Icons.Count; i++)
        {
            Icons[i].Node.Active = i < sprites.Count;
            if (i < sprites.Count) Icons[i].Sprite = sprites[i];
        }
    }

    public void Hide() => Node.LocalScale = default;

    public Motion PlayShowAnim() => Node.ScaleTo(1, PopTime).Eased(Ease.OutBack);

    public Motion PlayHideAnim() => Node.ScaleTo(0, HideTime);
}
