using Tillory.Server;
using Tillory.Server.Players;

namespace Tillory.Tests;

/// <summary>A farm that moves from one machine to another.</summary>
public sealed class CloudTests : PlayedGame
{
    private readonly PlayedGame _other = new() { Pace = 5 };
    private readonly LocalServer _server = LocalServer.Start(ContentFolder()).Result;
    private readonly string[] _settings;

    public CloudTests()
    {
        Pace = 5;
        string data = Path.Combine(Data, "server");
        ServerKeys keys = ServerKeys.Open(data);
        _server.Services.Add(new PlayerService(keys, data));
        _settings = [.. keys.Settings(_server.Address).Where(static setting => setting.Contains("BrainCloud", StringComparison.Ordinal))];
        foreach (string setting in _settings) Environment.SetEnvironmentVariable(setting[..setting.IndexOf('=')], setting[(setting.IndexOf('=') + 1)..]);
    }

    public override void Dispose()
    {
        foreach (string setting in _settings) Environment.SetEnvironmentVariable(setting[..setting.IndexOf('=')], null);
        _other.Dispose();
        base.Dispose();
        _server.Dispose();
    }

    [Fact]
    public void Who_brings_the_key_along_goes_on_in_the_menu_without_comic_or_question()
    {
        Start();
        Until("Skip");
        Press("Skip");
        Until("HideButton");
        Win(3);
        State.SaveAndUpload(important: true);
        Rest(this);

        File.Copy(Path.Combine(Data, "player.key"), Path.Combine(_other.Data, "player.key"));
        _other.Start();
        _other.Until("SettingsButton", "Skip");
        Assert.Equal((3, "MainMenu"), (State.ProgressController.NextLevelId!.LevelIndex, Scenes.Active.Name));
        Assert.Empty(_other.Errors);
        Win(1);
        State.SaveAndUpload(important: true);
        Rest(_other);

        // The first machine still holds the older farm, which gives way.
        Start();
        Until("SettingsButton");
        for (long end = Environment.TickCount64 + 120_000; Environment.TickCount64 < end && State.ProgressController.NextLevelId!.LevelIndex < 4;) Wait(0.1f);
        Assert.Equal(4, State.ProgressController.NextLevelId!.LevelIndex);
        Assert.True(File.Exists(Path.Combine(Data, "save.xml.replaced")));
        Assert.Empty(Errors);
    }

    private void Win(int levels)
    {
        ProgressController progress = State.ProgressController;
        for (; levels > 0; levels--)
        {
            LevelId level = progress.NextLevelId!;
            progress.StartLevel(level);
            progress.FinishLevel(level, 100, won: true);
        }
        State.Save();
    }

    private static void Rest(PlayedGame game)
    {
        PlayerStateController save = game.State.StateController;
        for (long end = Environment.TickCount64 + 120_000; !save.IsSaved && Environment.TickCount64 < end; Thread.Sleep(5)) game.Game.Step();
        Assert.True(save.IsSaved);
    }
}
