namespace Tillory.Tests;

public sealed class StoreTests : AdNetworkTest
{
    [Fact]
    public async Task Only_so_many_files_stay_and_never_those_in_use()
    {
        _ = Ads;
        CacheStateManager files = CreateStore();
        // Ads that are shown as they come leave nothing behind.
        for (int i = 0; i < 50; i++) Assert.NotNull(await Run(Load(files, $"{Server.Address}/ads/files/{i}/icon.png")));
        Assert.False(Directory.Exists(CacheFolder));
        List<string> kept = [];
        files.IsInUse = path => path == kept[0];
        for (int i = 0; i < 6; i++)
        {
            Clock.Now += TimeSpan.FromMinutes(1);
            kept.Add((await Run(files.SavePicture(CachedFileType.Static, new Creative($"https://ads.example/{i}.png", Picture())))).CachedUrl);
            files.CleanUp();
        }
        StepUntil(() => kept.Count(File.Exists) <= 4);
        Assert.Equal([kept[0], kept[3], kept[4], kept[5]], kept.Where(File.Exists));
        Assert.Equal(kept[5], (await Run(files.SavePicture(CachedFileType.Static, new Creative("https://ads.example/5.png", [])))).CachedUrl);
        Assert.NotNull(files.TryLoadFromFile("", kept[5]));
        File.WriteAllText(kept[5], "no picture");
        Assert.Null(files.TryLoadFromFile("", kept[5]));
    }

    [Fact]
    public async Task Whoever_wants_the_same_gets_it_from_one_request()
    {
        _ = Ads;
        CacheStateManager files = CreateStore();
        string icon = Server.Address + "/ads/files/a/icon.png", film = Server.Address + "/ads/files/a/film.avi";
        Task<Creative?>[] pictures = [Load(files, icon), Load(files, icon)];
        Task<CacheResultDto>[] films = [files.SaveVideo(film, 600, Timer), files.SaveVideo(film, 600, Timer)];
        StepUntil(() => pictures.All(static task => task.IsCompleted) && films.All(static task => task.IsCompleted));
        Assert.All(await Task.WhenAll(pictures), Assert.NotNull);
        Assert.Single((await Task.WhenAll(films)).Distinct());
        Assert.Equal(2, Ads.Notes.Count);
        Assert.True((await Run(files.SaveVideo(film, 600, Timer))).Success);
        Assert.Equal(2, Ads.Notes.Count);
    }

    [Fact]
    public async Task No_redirect_leads_into_the_players_own_network()
    {
        _ = Ads;
        CacheStateManager files = CreateStore();
        string icon = "/ads/files/b/icon.png";
        foreach ((string host, bool isFollowed) in ((string, bool)[])[("127.0.0.1", true), ("localhost", false)])
        {
            Server.Break("ads/files/a/icon.png", new Fault.Redirect($"http://{host}:{new Uri(Server.Address).Port}{icon}"));
            Assert.Equal(isFollowed, await Run(Load(files, Server.Address + "/ads/files/a/icon.png")) != null);
            Assert.Single(Ads.Notes);
        }
    }

    [Fact]
    public async Task Nobody_waits_for_a_picture_that_takes_too_long_to_read()
    {
        CacheStateManager files = CreateStore();
        Server.Break("slow", new Fault.Instead(TestFilm.Repeat(new Pixels(2000, 2000, new byte[16_000_000]).ToJpeg(50), 45)));
        RequestTimer timer = Timer;
        Task<Creative?> loading = files.LoadPicture(CachedFileType.Icon, Server.Address + "/slow", timer);
        StepUntil(() => timer.Collect().Count > 0);
        Step(seconds: 1, frames: 610);
        Assert.True(loading.IsCompleted);
        Assert.Null(await loading);
    }

    [Fact]
    public async Task A_full_disk_and_an_endless_film_leave_nothing_half()
    {
        _ = Ads;
        CacheStateManager files = CreateStore();
        Directory.CreateDirectory(Path.GetDirectoryName(CacheFolder)!);
        File.WriteAllText(CacheFolder, "in the way");
        CacheResultDto picture = await Run(files.SavePicture(CachedFileType.Icon, new Creative("https://ads.example/i.png", Picture())));
        Assert.False(picture.Success);
        Assert.Equal("IOException", picture.Error.ErrorName);
        File.Delete(CacheFolder);
        File.WriteAllBytes(Served["film.avi"], new byte[61 << 20]);
        Assert.False((await Run(files.SaveVideo(Server.Address + "/ads/files/a/film.avi", 600, Timer))).Success);
        Assert.True(!Directory.Exists(CacheFolder) || Directory.GetFiles(CacheFolder).Length == 0);
    }

    [Theory]
    [InlineData("https://ads.example/a/b.mp4?x=../../y.exe", ".mp4")]
    [InlineData("https://ads.example/a.b/film", "")]
    [InlineData(@"https://ads.example/film.a\..\b", ".b")]
    public void Names_of_files_are_our_own(string url, string ending)
    {
        string path = CacheStateManager.GetCachedUrl(url);
        Assert.Equal(CacheFolder, Path.GetDirectoryName(path));
        Assert.Equal(ending, Path.GetExtension(path));
        Assert.True(Guid.TryParse(Path.GetFileNameWithoutExtension(path), out _));
    }

    [Theory]
    [InlineData("as it is", true)]
    [InlineData("without its end", false)]
    [InlineData("with one wrong byte", false)]
    [InlineData("with a length that goes on and on", false)]
    public void A_picture_is_whole_when_nothing_of_it_is_missing_or_wrong(string how, bool isWhole)
    {
        byte[] file = Picture(30);
        if (how == "without its end") file = file[..^20];
        else if (how == "with one wrong byte") file[file.Length / 2] ^= 1;
        else if (how == "with a length that goes on and on") file[33] = 0xFF;
        Assert.Equal(isWhole, Creative.IsWhole(file));
    }

    [Fact]
    public void An_ad_that_waited_too_long_or_lost_its_picture_gives_way_to_a_new_one()
    {
        IAdNetwork network = Open();
        foreach (Action spoil in (Action[])[() => Clock.Now += TimeSpan.FromMinutes(61), () => Array.ForEach(Directory.GetFiles(CacheFolder), File.Delete)])
        {
            int known = Ads.Notes.Count(static note => note.What == "event ad_cached");
            StepUntil(() => Ads.Notes.Count(static note => note.What == "event ad_cached") >= Math.Max(known, 2));
            Step(frames: 5);
            spoil();
            int fetched = Ads.Notes.Count(static note => note.What.StartsWith("fetched", StringComparison.Ordinal));
            Assert.Single(Show(network, isRewarded: false, onShown: () => Windows.Close(CloseReason.Completed)));
            Assert.True(Ads.Notes.Count(static note => note.What.StartsWith("fetched", StringComparison.Ordinal)) > fetched);
        }
    }

    private RequestTimer Timer => new(Common);

    private CacheStateManager CreateStore()
    {
        EnterGame();
        AdCommonSettings common = Common;
        return new CacheStateManager(common, Settings, new Fetch(common, AdNetworkHelper.Create(common), Settings.Servers));
    }

    private Task<Creative?> Load(CacheStateManager files, string url) => files.LoadPicture(CachedFileType.Icon, url, Timer);

    private static async Task<T> Run<T>(Task<T> task)
    {
        StepUntil(() => task.IsCompleted);
        return await task;
    }
}
