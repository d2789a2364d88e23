namespace Tillory.Tests;

/// <summary>Players who understand nothing and do everything, each with a farm and a day of their own.</summary>
public sealed class TapperTests
{
    private const int Things = 200;

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 2 * Soak.Times)];

    [Theory, MemberData(nameof(Seeds))]
    public void Whatever_is_tapped_nothing_breaks_or_gets_lost(int seed)
    {
        using var player = new Tapper(seed);
        for (int thing = 0; thing < Things; thing++)
        {
            player.DoAnything();
            Assert.True(player.Errors.Count == 0, $"Thing {thing}: {string.Join('\n', player.Errors)}\nafter {player.LastThings}");
        }
    }
}
