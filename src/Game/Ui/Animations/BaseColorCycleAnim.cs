namespace Tillory.Ui;

/// <summary>Goes from colour to colour, and from the last one to the first. Its owner moves it.</summary>
public abstract class BaseColorCycleAnim : BaseSimpleAnim
{
    private readonly CustomTimer _timer = new(0);
    private int _from;

    /// <summary>Seconds from one colour to the next.</summary>
    public required float Duration { get; init; }

    [Count(2, -1, true)] public List<Color> Colors { get; init; } = [];

    private int To => (_from + 1) % Colors.Count;

    public override void ResetAnim()
    {
        _from = 0;
        _timer.Reset(Duration);
        SetColor(Colors[0]);
    }

    public override void UpdateAnim(float deltaTime)
    {
        if (!IsActive) return;
        if (_timer.Tick(deltaTime))
        {
            _from = To;
            SetColor(Colors[_from]);
        }
        else
        {
            SetColor(Color.Lerp(Colors[_from], Colors[To], _timer.Timer / Duration));
        }
    }

    protected abstract void SetColor(Color color);

    protected override void OnCreated() => ResetAnim();
}
