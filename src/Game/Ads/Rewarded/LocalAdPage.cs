namespace Tillory.Ads;

/// <summary>Counts down. Whoever closes it before the end gets nothing.</summary>
public sealed class LocalAdPage : GameComponent, IUpdate
{
    private readonly TaskCompletionSource<AdResult> _result = new();
    private float _left;

    /// <summary>Seconds.</summary>
    public float Length { get; init; } = 5;

    public required Label TimeText { get; init; }
    public required Button CloseButton { get; init; }

    public Task<AdResult> Result => _result.Task;

    public void Update()
    {
        _left -= Time.UnscaledDelta;
        TimeText.Text = $"{Math.Max(0, MathF.Ceiling(_left))}";
        if (_left <= 0) _result.TrySetResult(AdResult.Watched);
    }

    protected override void OnStarted()
    {
        _left = Length;
        CloseButton.Clicked += () => _result.TrySetResult(AdResult.ClosedEarly);
    }

    protected override void OnDestroyed() => _result.TrySetResult(AdResult.ClosedEarly);
}
