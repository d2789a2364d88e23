using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>Darkens the game around up to six lights, and lets taps through where there is light. Whoever uses it resets it before and after.</summary>
public sealed class HoleScreen : ImmortalSingleton<HoleScreen>, ILateUpdate, ITapFilter
{
    public const float DefaultBackgroundAlpha = .5f;
    public const int NumOfHoles = 6;

    /// <summary>Half the height that the camera of a usual scene shows.</summary>
    private const float UsualCameraSize = 768;

    private readonly Hole[] _holes = [.. Enumerable.Range(0, NumOfHoles).Select(static _ => new Hole())];
    private readonly HoleScreenGraphic.Light[] _lights = new HoleScreenGraphic.Light[NumOfHoles];

    public required HoleScreenGraphic HoleScreenGraphic { get; init; }

    /// <summary>Tells of each tap that the dark, or a light that keeps taps, has taken: where in the world it was.</summary>
    public EventBus<Vector2> OnTap { get; } = new();

    /// <summary>Tells the <see cref="Hole.AddInfo"/> of a light that was tapped.</summary>
    public EventBus<object?> OnHoleTap { get; } = new();

    /// <summary>Takes all taps, those on lights too.</summary>
    public bool InterceptTaps { get; set; }

    /// <summary>Lights are as large as they would be in a usual scene, however near the camera is.</summary>
    public bool EnableCameraSizeMultiplier { get; set; } = true;

    /// <summary>How dark it is.</summary>
    public float CurAlpha
    {
        get => HoleScreenGraphic.Alpha;
        set
        {
            if (!value.IsAbout(CurAlpha)) HoleScreenGraphic.Alpha = value;
        }
    }

    /// <summary>Decides whether it is dark, whatever lights there are.</summary>
    public bool? OverrideActive
    {
        get;
        set
        {
            field = value;
            HoleScreenGraphic.Enabled = IsActive;
        }
    }

    public bool IsActive => OverrideActive ?? Array.Exists(_holes, static hole => hole.IsActive);

    private float SizeMultiplier => EnableCameraSizeMultiplier && CameraUtility.Instance.Camera is { } camera ? camera.Size / UsualCameraSize : 1;

    /// <summary>Opens a light. Answers with its number, or -1 when there are enough.</summary>
    /// <param name="centerGetter">Asked in every frame.</param>
    /// <param name="consumeTaps">Taps on it don't reach the game.</param>
    /// <param name="addInfo">Told by <see cref="OnHoleTap"/>.</param>
    public int ShowHole(Func<Vector2> centerGetter, float radius, bool consumeTaps, object? addInfo)
    {
        int index = Array.FindIndex(_holes, static hole => !hole.IsActive);
        if (index < 0) Log.TraceError(FarmLogTag.Behaviour, this, "HoleScreen is at its full capacity");
        else _holes[index].Show(centerGetter, radius, consumeTaps, addInfo);
        return index;
    }

    /// <summary>Opens a light that stays where it is.</summary>
    public void ShowHole(Vector2 center, float radius, bool consumeTaps) => ShowHole(() => center, radius, consumeTaps, null);

    public void HideHole(int index)
    {
        if (index is >= 0 and < NumOfHoles) _holes[index].Hide();
        else Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Invalid hole index '{0}'", index);
    }

    public void Reset()
    {
        foreach (Hole hole in _holes) hole.Hide();
        CurAlpha = DefaultBackgroundAlpha;
        InterceptTaps = false;
        OverrideActive = null;
    }

    public void ResetEnableCameraSizeMultiplier() => EnableCameraSizeMultiplier = true;

    bool ITapFilter.TakesTap(Vector2 screen)
    {
        if (CameraUtility.Instance.Camera is not { } camera) return false;
        Vector3 place = camera.ToWorld(screen);
        var point = new Vector2(place.X, place.Y);
        bool isPress = Pointer.WasPressed();
        bool takes = InterceptTaps && isPress || TakesTap(point, isPress);
        if (takes && isPress) OnTap.Fire(point);
        return takes;
    }

    void ILateUpdate.LateUpdate()
    {
        HoleScreenGraphic.Enabled = IsActive;
        if (!IsActive) return;
        int count = 0;
        foreach (Hole hole in _holes)
            if (hole.IsActive) _lights[count++] = new HoleScreenGraphic.Light(hole.Center, hole.Radius * SizeMultiplier);
        HoleScreenGraphic.Show(_lights.AsSpan(0, count));
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        if (Instance != this) return;
        Reset();
        Scenes.Loaded += OnSceneLoaded;
    }

    protected override void OnDestroyed() => Scenes.Loaded -= OnSceneLoaded;

    /// <summary>The game gets a tap on any light that lets taps through.</summary>
    private bool TakesTap(Vector2 point, bool isPress)
    {
        bool takes = true;
        foreach (Hole hole in _holes)
        {
            float radius = hole.Radius * SizeMultiplier;
            if (!hole.IsActive || Vector2.DistanceSquared(hole.Center, point) > radius * radius) continue;
            takes &= hole.ConsumeTaps;
            if (isPress) OnHoleTap.Fire(hole.AddInfo);
        }
        return takes;
    }

    private void OnSceneLoaded(Scene scene, SceneMode mode)
    {
        if (mode == SceneMode.Single) Reset();
    }
}
