namespace Tillory.Tests.State;

public class GameStateStepsTests : GameTest
{
    private const string Loading = "Reset Init PostInit LocalLoad Load PostLocalLoad TryRefreshConfig PostLoad";

    [Theory]
    [InlineData("Reset")]
    [InlineData("Init")]
    [InlineData("PostInit")]
    [InlineData("PostLocalLoad")]
    [InlineData("TryRefreshConfig")]
    [InlineData("PostLoad")]
    public void A_controller_that_fails_costs_nobody_else_anything(string step)
    {
        GameState state = Start();
        var failing = state.Add(new TestController(state, "failing"));
        var next = state.Add(new TestController(state, "next"));
        Assert.True(state.Save());

        failing.FailsAt = step;
        next.Steps = [];
        Assert.True(state.Reload());
        Assert.Equal(Loading.Split(' '), next.Steps);
        Assert.Equal(step, Assert.Single(Log.Exceptions).Message);
    }

    [Fact]
    public void A_controller_that_cannot_save_leaves_the_file_as_it_was()
    {
        GameState state = Start();
        Assert.True(state.Save());
        string before = File.ReadAllText(PathOf("save.xml"));
        state.Add(new TestController(state, "failing") { FailsAt = "Save" });
        Assert.False(state.Save());
        Assert.Equal(before, File.ReadAllText(PathOf("save.xml")));
    }

    [Fact]
    public void Nobody_saves_a_half_loaded_game()
    {
        GameState state = Start();
        TestController eager = state.Add(new TestController(state, "test") { Text = "kept" });
        Assert.True(state.Save());
        eager.SavesAtEveryStep = true;
        eager.Steps = [];
        Assert.True(state.Reload());
        Assert.Equal($"{Loading} Save LocalSave", string.Join(' ', eager.Steps));
    }

    [Fact]
    public void The_game_state_is_made_once()
    {
        Assert.Null(GameState.SafeInstance);
        GameState state = Start();
        TestController controller = state.Add(new TestController(state, "test"));
        Assert.Same(state, FarmContext.OpenSavedGame());
        Assert.Empty(controller.Steps);
    }

    [Fact]
    public void What_was_only_counted_is_saved_when_the_player_leaves()
    {
        GameState state = Start();
        TestController counting = state.Add(new TestController(state, "test"));
        counting.Text = "minimised";
        App.SetPaused(true);
        Assert.Contains("minimised", File.ReadAllText(PathOf("save.xml")));
        counting.Text = "closed";
        counting.FailsAt = "OnAppQuit";
        World.Quit();
        Assert.Contains("closed", File.ReadAllText(PathOf("save.xml")));
    }

    [Fact]
    public void The_game_hears_when_the_player_looks_away()
    {
        Start();
        var heard = new List<bool>();
        EventManager.Subscribe<AppFocusChanged>(this, change => heard.Add(change.Focus));
        App.SetFocus(false);
        App.SetFocus(true);
        Assert.Equal([false, true], heard);
    }

    [Theory]
    // Each letter is a step: ( and [ open a group, [ one that saves anyway, ) closes the last; g wants to save all, l only what stays here.
    [InlineData("()", 0)]
    [InlineData("(g)", 1)]
    [InlineData("(ggg)", 1)]
    [InlineData("(l)", 0)]
    [InlineData("[]", 1)]
    [InlineData("([])", 0)]
    [InlineData("([g])", 1)]
    [InlineData("[(g)g]", 1)]
    [InlineData("(g)()", 1)]
    [InlineData("(g)g", 2)]
    public void Many_changes_are_one_save(string steps, int expected)
    {
        GameState state = Start();
        TestController controller = state.Add(new TestController(state, "test"));
        var groups = new Stack<UnsaveGroup>();
        foreach (char step in steps)
        {
            switch (step)
            {
                case '(' or '[':
                    groups.Push(state.BeginUnsaveGroup(saveAnyways: step == '['));
                    break;
                case ')' or ']':
                    UnsaveGroup group = groups.Pop();
                    group.Dispose();
                    group.Dispose();   // counts once
                    break;
                case 'g':
                    Assert.Equal(groups.Count == 0, state.Save());
                    break;
                case 'l':
                    Assert.Equal(groups.Count == 0, state.SaveLocalOnly());
                    break;
            }
        }
        Assert.Equal((expected, expected), (controller.Steps.Count(name => name == "Save"), controller.Steps.Count(name => name == "LocalSave")));
    }
}
