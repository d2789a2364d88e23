using System.Numerics;

namespace Tillory.Ui;

/// <summary>Slides in when the player has achieved something, and says what. One after the other, and never while somebody cooks.</summary>
public sealed class AchievementBanner : GameComponent, IUpdate
{
    private const float SlideTime = .5f, WholeTime = 5;

    private readonly Queue<AchievementType> _waiting = [];
    private LevelController _level = null!;
    private float _age = WholeTime;

    public required Node Plate { get; init; }

    /// <summary>Where the plate stands while it can be read.</summary>
    public required Node ShowPos { get; init; }

    public required Node HidePos { get; init; }
    public required LocaleTextDynamic TitleText { get; init; }
    public required LocaleTextDynamic DescText { get; init; }
    public required SoundClip Sound { get; init; }

    public void Init(AchievementsController achievements, LevelController level)
    {
        _level = level;
        Listen(achievements.OnAchieved, _waiting.Enqueue);
    }

    /// <summary>It moves by itself: motions end when a scene does.</summary>
    public void Update()
    {
        if (_age >= WholeTime && !TryShowNext()) return;
        _age += Time.Delta;
        float share = Math.Clamp(Math.Min(_age, WholeTime - _age) / SlideTime, 0, 1);
        Plate.AddRect().AnchoredPosition =
            Vector2.Lerp(HidePos.AddRect().AnchoredPosition, ShowPos.AddRect().AnchoredPosition, Ease.OutCubic.At(share));
        Plate.Active = _age < WholeTime;
    }

    private bool TryShowNext()
    {
        if (_waiting.Count == 0 || _level.CurLevelId != null || RunningLesson.IsActive || FarmContext.Instance.LoadingService.IsActive) return false;
        string texts = "Achievements." + _waiting.Dequeue().ConvertToString();
        TitleText.SetText(texts + ".Title");
        DescText.SetText(texts + ".Desc");
        SoundHelper.PlayUi(Sound);
        _age = 0;
        return true;
    }
}
