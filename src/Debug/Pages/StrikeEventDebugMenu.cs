namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>The event of levels to be won in a row.</summary>
public sealed class StrikeEventDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    private string _strikeWinsCountRaw = "1";

    public override string Name => "Strike-5";

    private StrikeEventController Event => GameState.StrikeEventController;

    public override void Draw()
    {
        string finished = string.Join('\n', Event.Saved.FinishedIds.Select(static id => $"'{id}'").DefaultIfEmpty("---"));
        ScopedLabel("<b>Finished event ids:</b>\n" + finished, 0, 0, (6, 4));
        if (ScopedWideButton("Reset finished event ids", 0, 4)) Event.CheatResetCompletedIds();
        if (Event.Saved.ActiveEventState is not { } active)
        {
            ScopedWideLabel("No active Strike-5 event", 0, 5);
            return;
        }
        ScopedLabel($"""
            <b>Event id:</b> '{active.EventId}'
            <b>Is playable:</b> '{Event.ActiveEventIsPlayable}'
            <b>Finish reason:</b> '{active.EventFinishReason}'
            <b>Cur level index:</b> '{active.LevelIndex}'
            <b>Need claim reward:</b> '{active.NeedClaimReward}'
            <b>Tries:</b> '{active.Tries}'
            """, 0, 5, (6, 3));
        if (!Event.ActiveEventIsPlayable) return;
        if (ScopedGridInputFieldSingleLine(ref _strikeWinsCountRaw, "Set wins", 0, 8, DefaultWideControlSize)) SetWins();
        if (ScopedWideButton("Complete event", 0, 9)) Event.CheatCompleteActiveEvent();
    }

    private void SetWins()
    {
        if (_strikeWinsCountRaw.TrySafeParseToInt(out int wins) && wins >= 0 && wins < Event.ActiveEventLevelsCount) Event.CheatSetWins(wins);
        else _strikeWinsCountRaw = Event.ActiveEventCurLevelIndex.ToString();
    }
}
