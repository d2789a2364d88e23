namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>Any day.</summary>
public sealed class TimeDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    private static readonly (string Name, int Seconds)[] Steps = [("1d", 86400), ("1h", 3600), ("10m", 600), ("1m", 60), ("10s", 10)];

    public override string Name => "Time";

    public override void Draw()
    {
        TimeController time = GameState.TimeController;
        string text = $"Time: {time.InterpolatedTime}\nTime offset: {TimeDelta.FromSec(time.TimeCheatOffsetInSeconds).PrettyAuto} (Tap to reset)";
        if (ScopedButton(text, 0, 0, (12, 1))) time.ResetTimeOffset();
        for (int i = 0; i < Steps.Length; i++)
        {
            (string name, int seconds) = Steps[i];
            if (ScopedWideButton("-" + name, 0, i + 1) && time.TimeCheatOffsetInSeconds >= seconds) time.CheatAddSeconds(-seconds);
            if (ScopedWideButton("+" + name, 6, i + 1)) time.CheatAddSeconds(seconds);
        }
    }
}
