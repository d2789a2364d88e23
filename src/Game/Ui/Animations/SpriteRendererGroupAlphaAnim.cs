namespace Tillory.Ui;

/// <summary>Fades pictures in or out together.</summary>
public sealed class SpriteRendererGroupAlphaAnim : BaseMotionAnim, IAuthored
{
    /// <summary>All below this object unless some are named.</summary>
    public List<SpriteView> SpriteRenderers { get; init; } = [];

    public float StartDelay { get; init; }
    public required float Duration { get; init; }
    public float StartAlpha { get; init; }
    public float EndAlpha { get; init; }

    /// <summary>Begins with <see cref="StartAlpha"/>, not with what is there.</summary>
    public bool ResetAlpha { get; init; } = true;

    public void OnAuthored()
    {
        if (SpriteRenderers.Count == 0) Node.GetAllBelow(SpriteRenderers, inactiveToo: true);
    }

    protected override Motion Begin()
    {
        Motion fade = Motion.Sequence(this).Wait(StartDelay);
        foreach (SpriteView sprite in SpriteRenderers) fade.At(StartDelay, sprite.FadeTo(EndAlpha, Duration));
        return fade;
    }

    protected override void Restore()
    {
        if (!ResetAlpha) return;
        foreach (SpriteView sprite in SpriteRenderers) sprite.Alpha = StartAlpha;
    }
}
