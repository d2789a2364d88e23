using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>Shows pictures one after the other, each slowly growing, while the next slides over it like a page.</summary>
public sealed class ComicsFilm : Component, IUpdate
{
    private const float Growth = .08f, TurnTime = .6f;

    private float _time;

    public required List<Image> Pictures { get; init; }

    /// <summary>How long each is shown.</summary>
    public float SecondsPerPicture { get; init; } = 5;

    public SoundClip? TurnSound { get; init; }

    /// <summary>What captions go by.</summary>
    public uint Frame => (uint)(_time * FramesPerSecond);

    public uint FramesPerSecond { get; init; } = 25;

    public bool IsPlaying { get; private set; }

    private int CurrentPicture => (int)(_time / SecondsPerPicture);

    public void Play()
    {
        _time = 0;
        IsPlaying = true;
        Show(0);
    }

    /// <summary>Goes on to the next picture at once, and after the last one to the end.</summary>
    public void TurnPage()
    {
        if (IsPlaying) GoTo((CurrentPicture + 1) * SecondsPerPicture);
    }

    public void Update()
    {
        if (IsPlaying) GoTo(_time + Time.Delta);
    }

    private void GoTo(float time)
    {
        int before = CurrentPicture;
        _time = time;
        if (CurrentPicture >= Pictures.Count) IsPlaying = false;
        else if (CurrentPicture != before) Show(CurrentPicture);
    }

    private void Show(int index)
    {
        Node picture = Pictures[index].Node;
        picture.Active = true;
        picture.ScaleTo(1 + Growth, SecondsPerPicture + TurnTime).Eased(Ease.Linear);
        if (index == 0) return;
        UiRect rect = picture.AddRect();
        rect.AnchoredPosition = new Vector2(rect.Width * (1 + Growth), 0);
        rect.MoveTo(Vector2.Zero, TurnTime);
        SoundHelper.PlayUi(TurnSound);
    }
}
