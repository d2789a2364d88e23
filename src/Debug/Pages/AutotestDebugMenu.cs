using System.Globalization;

namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>Lets the game test itself.</summary>
public sealed class AutotestDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    private string _startLevelIndexStr = StartLevel;

    public override string Name => "Autotest";

    private static string StartLevel => (AutotestSettings.StartLevelIndex + 1).ToString(CultureInfo.InvariantCulture);

    public override void Draw()
    {
        if (AutotestManager.Instance is { } running)
        {
            if (ScopedButton("Stop autotest", 0, 0)) running.StopAutotest();
            return;
        }
        if (ScopedButton("Start autotest", 0, 0)) AutotestManager.Create()?.StartAutotest();
        if (AutotestManager.Trouble.Length > 0) ScopedGridLabel(AutotestManager.Trouble, 4, 1, (8, 2));
        if (ScopedButton($"Strategy:\n{AutotestSettings.Strategy}", 0, 1)) AutotestSettings.Strategy = FindNext(AutotestSettings.Strategy);
        if (ScopedButton(AutotestSettings.UseLogs ? "Disable extra logs" : "Enable extra logs", 0, 2)) AutotestSettings.UseLogs ^= true;
        if (ScopedGridInputFieldSingleLine(ref _startLevelIndexStr, "set\nstart level", 4, 0)) SetStartLevel();
        if (ScopedButton(AutotestSettings.LogScreenshots ? "Disable screenshots" : "Enable screenshots", 8, 0)) AutotestSettings.LogScreenshots ^= true;
    }

    private static AutotestStrategyType FindNext(AutotestStrategyType strategy) =>
        (AutotestStrategyType)(((int)strategy + 1) % Enum.GetValues<AutotestStrategyType>().Length);

    private void SetStartLevel()
    {
        if (int.TryParse(_startLevelIndexStr, NumberStyles.None, CultureInfo.InvariantCulture, out int number) && number > 0
            && GameState.FarmController.FindLevelByGlobalIndex(number - 1) != null) AutotestSettings.StartLevelIndex = number - 1;
        _startLevelIndexStr = StartLevel;
    }
}
