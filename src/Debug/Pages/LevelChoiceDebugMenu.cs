/*
 * Draws the level page: skip or type a level, jump to the start of a farm, or steer the endless
 * mode. Regular jumps go through GoToLevel, which hands a task to the owner, so the pages are
 * blocked until the jump has ended and the scene reloads. Level numbers on screen count from 1,
 * while global indexes inside count from 0. The endless column on the right works directly on the
 * endless progress controller and needs the last regular level to be won.
 */
using System.Text;

namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>Any level.</summary>
public sealed class LevelChoiceDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    /// <summary>
    /// The farm list and the last level are read once, when the page is created.
    /// </summary>
    private readonly List<string> _farmNames = GameState.Instance.FarmController.GetOrderedFarmNames();
    private readonly LevelId _lastLevelId = GameState.Instance.FarmController.GetLastLevelId();
    private string _goToLevel = "", _endlessLevelBlockIndexRaw = "", _endlessLevelIndexRaw = "";

    public override string Name => "Change\nlevel";

    private EndlessProgressControllerImpl Endless => GameState.ProgressController.EndlessProgressControllerImpl;

    public override void Draw()
    {
        if (ScopedButton("Skip level", 0, 0)) SkipLevel();
        if (ScopedNumberField(ref _goToLevel, "set level", 4, 0, out int number))
        {
            // Typing 5 goes to global index 4. A number below 1 has no index, so nothing is
            // changed and the rest of this draw is left out.
            if (number < 1) return;
            GoToLevel(number - 1);
        }
        DrawFarms();
        // The endless block also needs a current farm config; when that is null the label holds
        // its place.
        if (GameState.ProgressController.IsLastRegularLevelWon && Endless.CurEndlessFarmConfig is { } farm) DrawEndless(farm);
        else ScopedLabel("Reserved\nfor endless", 8, 0, (4, 12));
    }

    private void DrawFarms()
    {
        ScopedLabel("<b>Regular</b>", 0, 1, (8, 1));
        for (int i = 0; i < _farmNames.Count; i++)
        {
            // A farm without a first index counts as 0 and is shown as level 1.
            int first = GameState.FarmController.GetFirstGlobalIndex(_farmNames[i]) ?? 0;
            // Two farms share a row, starting at row 2: i = 3 gives x = 4 and row 3.
            if (ScopedButton($"{i + 1}. {_farmNames[i]} ({first + 1})", i % 2 * 4, i / 2 + 2)) GoToLevel(first);
        }
        // The first row below the farms, rounded up for an odd count: five farms use rows 2 to 4,
        // and (5 + 1) / 2 + 2 is 5.
        int row = (_farmNames.Count + 1) / 2 + 2, last = _lastLevelId.GlobalIndex;
        if (ScopedButton($"Last Level ({last + 1})", 0, row)) GoToLevel(last);
        if (ScopedButton($"Endless gameplay ({last + 2})", 4, row)) Owner.Run(GoToEndlessGameplay());
    }

    private void DrawEndless(EndlessFarmConfig farm)
    {
        ScopedLabel(DescribeEndless(farm), 8, 0, (4, 8));
        if (ScopedNumberField(ref _endlessLevelBlockIndexRaw, "set level\nblock index", 8, 8, out int block)) Endless.CheatSetLevelBlockIndex(block);
        if (ScopedNumberField(ref _endlessLevelIndexRaw, "set level\nindex", 8, 9, out int level)) Endless.CheatSetLevelIndex(level);
        if (ScopedButton("Next farm", 8, 10)) Endless.CheatSetNextFarm();
        if (ScopedButton("Next level", 8, 11)) Endless.CheatSetNextLevel();
    }

    private string DescribeEndless(EndlessFarmConfig farm)
    {
        EndlessProgressControllerImplState state = GameState.ProgressController.Saved.Endless;
        var text = new StringBuilder("<b>Endless:</b>\n");
        text.Append($"Seed: {state.FarmsPermutationRandomSeed}\n");
        text.Append($"FarmsPermutationIndex: {state.FarmsPermutationIndex}\n");
        text.Append($"PermutationFarmIndex: {state.PermutationFarmIndex}\n");
        text.Append($"ConfigFarmName: {state.ConfigFarmName}\n");
        text.Append($"LevelBlockIndex: {state.LevelBlockIndex} / {farm.LevelBlockInfos.Count - 1}\n");
        // The block index may lie outside the config; the lookup then gives null and nothing is
        // printed after the slash instead of an exception.
        text.Append($"LevelIndex: {state.LevelIndex} / {farm.LevelBlockInfos.ElementAtOrDefault(state.LevelBlockIndex)?.LevelInfos.Count - 1}\n");
        text.Append($"CurLevelTries: {state.CurLevelTries}\n");
        text.Append($"TotalFarmIndex: {state.TotalFarmIndex}\n");
        text.Append($"TotalLevelIndex: {state.TotalLevelIndex}\n");
        text.Append($"TotalLevelTries: {state.TotalLevelTries}\n");
        text.Append("CurFarmsPermutation:");
        // The farm in play is marked in bold; the names are compared exactly, with case.
        foreach (string name in Endless.CheatGetCurFarmsPermutation()) text.Append(name == state.ConfigFarmName ? $"\n* <b>{name}</b>" : $"\n* {name}");
        return text.ToString();
    }

    private static void SkipLevel()
    {
        CheatHelper.SkipLevel();
        ReloadScene();
    }

    private void GoToLevel(int globalIndex) => Owner.Run(GoToLevelAsync(globalIndex));

    private static async Task GoToLevelAsync(int globalIndex)
    {
        // The jump must have ended before the scene reloads, or the reload could still read the
        // old level.
        await CheatHelper.GoToLevel(globalIndex, upload: true);
        ReloadScene();
    }

    private async Task GoToEndlessGameplay()
    {
        await CheatHelper.GoToLevel(_lastLevelId.GlobalIndex, upload: true);
        // Endless play comes after the last regular level, so the player is first put on that
        // level and then skips it. The other order would leave him on the last level.
        CheatHelper.SkipLevel();
        ReloadScene();
    }
}
