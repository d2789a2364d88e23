namespace Tillory.Ui;

/// <summary>Lets a light run over a picture, once or now and then.</summary>
public sealed class ShinyAnim : BaseSimpleAnim, IUpdate
{
    private readonly CustomTimer _delay = new(0);
    private bool _isWaiting;
    private float _position;

    /// <summary>A picture of the interface.</summary>
    public Image? Image { get; init; }

    /// <summary>A picture of the world.</summary>
    public SpriteView? SpriteRenderer { get; init; }

    /// <summary>Width, lean and brightness of the light.</summary>
    public Shine Shine { get; init; } = new(0);

    public bool Loop { get; init; }

    /// <summary>Seconds that the light takes.</summary>
    public required float Duration { get; init; }

    /// <summary>Seconds before it comes, each time.</summary>
    public float Delay { get; init; }

    public override void PlayAnim()
    {
        base.PlayAnim();
        _delay.Reset(Delay);
    }

    public override void ResetAnim()
    {
        Show(0);
        Wait();
    }

    void IUpdate.Update()
    {
        if (!IsActive) return;
        if (_isWaiting)
        {
            _isWaiting = !_delay.DeltaTick();
            return;
        }
        float next = _position + Time.Delta / Duration;
        if (next <= 1)
        {
            Show(next);
            return;
        }
        Show(Loop ? 0 : 1);
        _position = 0;
        Wait();
        if (!Loop) StopAnim();
    }

    private void Wait()
    {
        _isWaiting = true;
        _delay.Reset();
    }

    private void Show(float position)
    {
        _position = position;
        Shine shine = Shine with { Position = position };
        if (Image is { } image) image.Shine = shine;
        if (SpriteRenderer is { } sprite) sprite.Shine = shine;
    }
}
