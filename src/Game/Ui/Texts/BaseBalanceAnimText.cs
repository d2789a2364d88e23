namespace Tillory.Ui;

/// <summary>A number that rolls to its new value instead of jumping there.</summary>
public abstract class BaseBalanceAnimText : Component, IUpdate
{
    private const float AnimDur = 2;

    private int _previous, _next;
    private float _time;
    private int? _written;

    /// <summary>The one beside it unless another is set.</summary>
    public LocaleTextDynamic Text
    {
        get => field ??= Get<LocaleTextDynamic>()!;
        set
        {
            field = value;
            _written = null;
        }
    }

    /// <summary>On the screen now.</summary>
    public int CurValue { get; private set; }

    public bool IsActive { get; private set; }
    public bool IsInit { get; private set; }

    /// <summary>While something else stands in the number's place, it does not roll.</summary>
    public bool IsActiveExt
    {
        get;
        set
        {
            field = value;
            if (!value && IsActive) Finish();
        }
    } = true;

    public void Init(int value)
    {
        _previous = _next = CurValue = value;
        IsInit = true;
        UpdateText();
    }

    public void SetNextValue(int value)
    {
        if (!IsInit)
        {
            Log.TraceError(FarmLogTag.Utils, this, "Init must be called first");
            return;
        }
        if (value == (IsActive ? _next : CurValue)) return;
        _previous = CurValue;
        _next = value;
        _time = 0;
        IsActive = true;
    }

    public void ForceFinishAnim()
    {
        Finish();
        UpdateText();
    }

    public virtual void Update()
    {
        if (!IsActive || !IsActiveExt) return;
        _time += Time.Delta;
        if (_time >= AnimDur) Finish();
        else CurValue = Between(_previous, _next, _time / AnimDur);
        UpdateText();
    }

    protected void UpdateText()
    {
        if (_written == CurValue) return;
        _written = CurValue;
        Text.SetTextRaw($"{CurValue}");
    }

    protected override void OnDisabled() => ForceFinishAnim();

    /// <summary>Rounded towards the end, so that the first step shows already.</summary>
    private static int Between(int from, int to, float progress)
    {
        float way = ((float)to - from) * progress;
        return from + (int)(from < to ? MathF.Ceiling(way) : MathF.Floor(way));
    }

    private void Finish()
    {
        CurValue = _next;
        IsActive = false;
    }
}
