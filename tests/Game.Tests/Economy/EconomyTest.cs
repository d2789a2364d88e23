using Tillory.Core.State;
using Tillory.Engine;

namespace Tillory.Tests.Economy;

/// <summary>A player with a clock of their own, and a game with simple numbers.</summary>
public abstract class EconomyTest : GameTest
{
    protected static readonly DateTime Noon = new(2026, 5, 4, 12, 0, 0);

    protected EconomyTest() => EmbedDefs("<lives max_lives='5' add_live_time='30m' add_live_amount='1' level_start_cost='1'/>");

    protected TestClock Clock { get; } = new(Noon);

    protected static void EmbedDefs(string sections) => Embed(("Configs/Main/DefsConfig", $"<root><common initial_soft='300'/>{sections}</root>"));

    /// <summary>The player opens the game, after closing it if it was open, and sees the first frame.</summary>
    protected GameState Open()
    {
        GameState state = Start(clock: Clock);
        Step();
        return state;
    }

    /// <summary>The game runs on for this long. Every timer has noticed afterwards.</summary>
    protected void Pass(TimeSpan time)
    {
        Clock.Now += time;
        Step();
    }
}
