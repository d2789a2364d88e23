/*
 * Lets a cat walk along three cells in a row and measures when it comes, rests and leaves. Begin
 * builds the kitchen, the cat, and a manager with two paths over the same cells, of which only one
 * has a place to rest. One test sends the cat off itself, the other leaves that to the manager and
 * listens to the changes of state.
 */
namespace Tillory.Tests.Gameplay;

/// <summary>The cat walks 600 units to a place where it waits five seconds, and 600 more. It needs two seconds for either.</summary>
public sealed class CatTests : KitchenTest
{
    private FarmCat _cat = null!;
    private FarmCatPath _withRest = null!;

    /// <summary>
    /// Untapped it takes 2 + 5 + 2 = 9 seconds. A tap at 1, while it walks, costs three more; a tap
    /// at 3 ends the rest, and 3 + 2 = 5.
    /// </summary>
    [Theory]
    [InlineData(-1, 9)]
    [InlineData(1, 12)]
    [InlineData(3, 5)]
    public void A_tap_makes_it_meow_or_go_on(float tapAt, float seconds)
    {
        Begin();
        Assert.True(_cat.TrySpawn(_withRest));
        Assert.False(_cat.TrySpawn(_withRest));
        float time = 0;
        // The limit of 30 makes a stuck cat fail below instead of looping forever.
        while (_cat.CurState != FarmCat.FarmCatState.Idle && time < 30)
        {
            if (Math.Abs(time - tapAt) < .05f) _cat.OnTap();
            Step();
            time += .1f;
        }
        Assert.Equal(seconds, time, .4f);
        Assert.Equal(1200, _cat.Node.Position.X);
    }

    /// <summary>It comes once between 20 and 60 seconds, or twice: between 15 and 35, and between 55 and 75. Only the first time it wants something.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void It_comes_once_or_twice(ulong luck)
    {
        Begin(luck);
        var visits = new List<float>();
        int rests = 0;
        float time = 0;
        _cat.OnStateChanged.Subscribe(this, state =>
        {
            // Walking also begins again after the rest, but at 600; only a start at 0 is a visit.
            if (state == FarmCat.FarmCatState.WaitingTap) rests++;
            else if (state == FarmCat.FarmCatState.Walking && _cat.Node.Position.X == 0) visits.Add(time);
        });
        for (; time < 100; time += .1f) Step();
        Assert.Equal(1, rests);
        if (visits.Count == 1) Assert.InRange(visits[0], 20, 61);
        else
        {
            Assert.Equal(2, visits.Count);
            Assert.InRange(visits[0], 15, 36);
            Assert.InRange(visits[1], 55, 76);
        }
    }

    private void Begin(ulong luck = 1)
    {
        Open($"<level timer='true' time='100s' spawn='9h' wait='9h'><target type='Points' count='9'/>{Orders}</level>", hasCat: true);
        // Set after the level is open and before the manager exists, so that its choices repeat
        // for the same luck.
        GameState.Instance.LevelController.LevelChance.State = luck;
        // Built from the end backwards, since each cell is handed the next one as its neighbour.
        FarmAStarCell end = Cell(1200, 0), rest = Cell(600, 0, end), start = Cell(0, 0, rest);
        _withRest = new FarmCatPath { Nodes = [start, rest, end], WaitStop = rest };
        var node = new Node("Cat");
        _cat = node.Add(new FarmCat { MovementController = node.Add<AStarMovementController>() });
        new Node("Cats").Add(new FarmCatManager { FarmCat = _cat, Paths = [_withRest, new FarmCatPath { Nodes = [start, rest, end] }] });
        Step();
    }
}
