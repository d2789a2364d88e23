namespace Tillory.MainMenu;

/// <summary>Leads to the next level, and says which that is.</summary>
public sealed class MainMenuPlayButton : BaseGameComponent<MainMenuStarter>
{
    private const string NextLevelTextId = "MainMenu.Common.PlayButton";

    public required Button Button { get; init; }

    /// <summary>Levels that go on for ever have a sign in place of their number.</summary>
    public required Node EndlessLevelIconRoot { get; init; }

    public required Node NextLevelTextRoot { get; init; }
    public required LocaleTextDynamic NextLevelText { get; init; }

    protected override void InitInternal(MainMenuStarter starter)
    {
        ProgressController progress = GameState.Instance.ProgressController;
        Button.Clicked += starter.WindowsHelper.TryStartNextLevel;
        Listen(progress.OnNextLevelChanged, _ => Show(progress));
        Show(progress);
    }

    private void Show(ProgressController progress)
    {
        LevelId level = progress.LevelToPlay;
        NextLevelTextRoot.Active = level.IsRegular;
        EndlessLevelIconRoot.Active = !level.IsRegular;
        if (level.IsRegular) NextLevelText.SetTextFormat(NextLevelTextId, level.GlobalIndex + 1);
    }
}
