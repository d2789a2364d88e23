namespace Tillory.MainMenu;

/// <summary>Something to achieve. What is counted has a bar until there is enough of it.</summary>
public sealed class AchievementRow : GameComponent
{
    public required LocaleTextDynamic TitleText { get; init; }
    public required LocaleTextDynamic DescText { get; init; }
    public required ProgressBar ProgressBar { get; init; }

    /// <summary>The cup that the player gets for it.</summary>
    public required Node Cup { get; init; }

    public void Init(AchievementInfo info, AchievementsController achievements)
    {
        string texts = "Achievements." + info.Type.ConvertToString();
        TitleText.SetText(texts + ".Title");
        DescText.SetText(texts + ".Desc");
        Cup.Active = achievements.IsAchievementCompleted(info.Type);
        ProgressBar.Node.Active = info.TargetValue > 1 && !Cup.Active;
        ProgressBar.Setup(achievements.GetProgress(info.Type), info.TargetValue);
    }
}
