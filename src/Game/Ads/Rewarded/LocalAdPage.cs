namespace Tillory.Ads;

/// <summary>Counts down. Whoever closes it before the end gets nothing.</summary>
public sealed class LocalAdPage : AnswerPage<AdResult>, IUpdate
{
    private float _left;

    /// <summary>Seconds.</summary>
    public float Length { get; init; } = 5;

    public required Label TimeText { get; init; }

    protected override AdResult Closed => AdResult.ClosedEarly;

    public void Update()
    {
        _left -= Time.UnscaledDelta;
        TimeText.Text = $"{Math.Max(0, MathF.Ceiling(_left))}";
        if (_left <= 0) Answer(AdResult.Watched);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        _left = Length;
    }
}
