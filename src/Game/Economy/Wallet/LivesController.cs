using QN.Utils;

namespace Tillory.Core.Controller;

/// <summary>The player's lives and the time until the next one.</summary>
public sealed class LivesController(GameState owner, DefsController defs, TimeController time) : RecordController<LivesControllerState>(owner)
{
    public override string Name => "lives";

    /// <param name="ignoreCap">The player may end up with more lives than the game gives back by itself.</param>
    public void AddLives(int amount, string source, bool ignoreCap) { }

    public void AddUnlimitedLives(TimeDelta time, string source) { }
}
