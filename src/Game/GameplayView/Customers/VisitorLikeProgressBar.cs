namespace Tillory.Behaviour.Gameplay;

/// <summary>The likes that a customer will give: they run out one after the other.</summary>
public sealed class VisitorLikeProgressBar : GameComponent
{
    /// <summary>The first one is the last to go.</summary>
    [NotNullOrEmptyCollection] public List<VisitorLikeView> LikeViews { get; init; } = [];

    /// <param name="sprites">One for each like.</param>
    public void SetSprites(IReadOnlyList<Sprite> sprites)
    {
        for (int i = 0; i < LikeViews.Count; i++) LikeViews[i].SetSprite(sprites[i]);
    }

    /// <param name="value">From 0 to 1.</param>
    public void SetProgress(float value)
    {
        float likes = Math.Clamp(value, 0, 1) * LikeViews.Count;
        for (int i = 0; i < LikeViews.Count; i++) LikeViews[i].SetProgress(likes - i);
    }
}
