namespace Tillory.ContentBuilder.Tests;

public class OpenGameTests
{
    [Fact]
    public async Task An_open_game_is_told_what_is_wrong_after_each_change_until_it_is_closed()
    {
        using var files = new TempAssets();
        files.With("texts/a.xml", "");
        string notes = Directory.CreateDirectory(files.Output).FullName, faults = Path.Combine(notes, "content.faults");
        File.WriteAllText(Path.Combine(notes, "built"), "");
        File.SetLastWriteTimeUtc(Path.Combine(notes, "built"), DateTime.UtcNow.AddSeconds(-1));
        var game = new OpenGame(notes, files.Assets);

        Assert.True(game.WaitForChange());
        game.Tell(["a.xml(1): one", "a.xml(2): two"]);
        Assert.Equal("a.xml(1): one\na.xml(2): two", File.ReadAllText(faults));
        game.Tell([]);
        Assert.False(File.Exists(faults));
        int builds = 0;
        Assert.Equal(2, game.Build(() =>
        {
            if (++builds == 2) return builds;
            File.SetLastWriteTimeUtc(Path.Combine(notes, "built"), DateTime.UtcNow.AddMinutes(-1));
            throw new FileNotFoundException("It went away while others were saved.");
        }));

        Task<bool> next = Task.Run(game.WaitForChange);
        Directory.Delete(notes, true);
        Assert.False(await next);
    }

    [Fact]
    public void What_is_wrong_in_the_file_that_was_saved_last_comes_first()
    {
        using var files = new TempAssets();
        files.With("a.xml", "").With("b.xml", "");
        File.SetLastWriteTimeUtc(Path.Combine(files.Assets, "a.xml"), DateTime.UtcNow.AddMinutes(-1));
        var problems = new Problems(files.Assets);
        foreach (string name in new[] { "a.xml", "b.xml" }) problems.Add(Path.Combine(files.Assets, name), 0, "wrong");
        Assert.Equal(["assets/b.xml: wrong", "assets/a.xml: wrong"], problems.ErrorLines());
    }
}
