namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>The player's groups in tests.</summary>
public sealed class ABTestsDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    private bool _showFullInfo;

    public override string Name => "A/B Tests";

    private ABTestController Tests => GameState.ABTestController;

    public override void Draw()
    {
        if (_showFullInfo) DrawFullInfo();
        else DrawChoice();
    }

    private static string Or(string text) => text.Length > 0 ? text : "-";

    private void DrawFullInfo()
    {
        ScopedLabel($"""
            <b>Tests config variant:</b> {Or(Tests.TestConfigVariant)}
            <b>ConfigVariants:</b> {Or(Tests.ConfigVariants)}
            <b>ActiveTest:</b> {Or(string.Join(',', Tests.ActiveTests))}
            <b>ActiveGroup:</b> {Or(Tests.ActiveTestGroups)}
            <b>Groups:</b> {Or(Tests.AllGroupNames)}
            """, 0, 0, (12, 11));
        if (ScopedWideButton("Hide full tests info", 0, 11)) _showFullInfo = false;
    }

    private void DrawChoice()
    {
        if (ScopedButton($"<b>ID value:</b>\n{Tests.Id}\n<i>(tap to copy)</i>", 0, 0, (6, 2))) Clipboard.Text = Tests.Id;
        if (ScopedWideButton("Regenerate Test ID", 0, 2)) Tests.RegenerateTestId();
        if (ScopedWideButton("Clear Test ID", 0, 3)) Tests.ClearTestId();
        if (ScopedWideButton("Show full tests info", 0, 4)) _showFullInfo = true;
        int row = 0;
        foreach ((string test, string group) in Tests.ActiveTests)
        {
            if (Tests.GetTestGroups(test) is not { } groups) continue;
            ScopedWideLabel($"<b>{test}</b>", 6, row);
            int current = groups.ToList().IndexOf(group), chosen = ScopedGridSelectionGrid(6, row + 1, (3, 1), current, groups, 2);
            if (chosen != current && Tests.TryCheatChangeActiveTestGroup(test, groups[chosen]))
            {
                ReloadConfigs();
                return;
            }
            row += (groups.Count + 1) / 2 + 1;
        }
    }
}
