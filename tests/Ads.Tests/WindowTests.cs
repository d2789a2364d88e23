using System.Numerics;
using System.Runtime.CompilerServices;

namespace Tillory.Tests;

/// <summary>The ad window as it comes with the game, and somebody who looks at ads in it.</summary>
public sealed class WindowTests : IDisposable, IAdUnitHandler
{
    private readonly Headless _game = new(BuiltContent()) { WaitsForDisk = true };
    private readonly TempFolder _folder = new();
    private readonly AdWindowManager _windows;
    private readonly List<string> _told = [];
    private float? _timer;
    private bool _hasPage, _isRewarded, _isClosable = true;

    public WindowTests()
    {
        ProjectContextResolver.DeviceStorage.DeleteAll();
        BundleFile.Write(_folder["films.bundle"], "films", [], [(AssetKind.Template, "walk",
            "<Object name='walk'><Film length='7.5'/><Object size='9 9'><Veil/><FilmPart x='0:0 7:9'/></Object></Object>"u8.ToArray())]);
        Assets.LoadFile(_folder["films.bundle"]);
        new Node("Camera").Add<Camera>();
        var common = new AdCommonSettings { BackgroundMuteCallback = isMuted => _told.Add(isMuted ? "mute" : "sound") };
        _windows = new AdWindowManager(common, new AdWindowSettings());
    }

    private static string Seconds => Find("Seconds").Get<Label>()!.Text;

    private static bool CanClose => Find("Close").ActiveInTree;

    public void Dispose()
    {
        ProjectContextResolver.DeviceStorage.DeleteAll();
        _game.Dispose();
        _folder.Dispose();
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]   // It stands in for a film that paid.
    public void A_postcard_can_be_closed_when_its_time_is_over_and_waits_for_who_looks_away(bool isRewarded)
    {
        _isRewarded = isRewarded;
        _timer = 3;
        Show(Postcard());
        _game.Step(2);
        Assert.Equal(("2", false), (Seconds, CanClose));
        Assert.Equal(1 / 3f, Find("Progress").Get<Image>()!.FillAmount, .001f);
        _game.Step(60);
        App.SetFocus(false);
        _game.Step(600);
        App.SetFocus(true);
        // All that time may arrive in one frame.
        _game.Step(1, 10);
        Assert.Equal(("1", false), (Seconds, CanClose));
        Assert.False(Find("Ending").ActiveInTree);
        _game.Step(125);
        Assert.Equal((true, isRewarded), (CanClose, Find("Ending").ActiveInTree));
        _game.Tap("Close");
        Assert.Equal(["seen", "Completed", "released"], _told.Except(["sound"]));
        Assert.False(_windows.IsShowing);
    }

    [Theory]
    [InlineData(false, "Thank you for watching!")]
    [InlineData(true, "The gift is yours.\nThank you for watching!")]
    public void A_film_shows_how_long_it_lasts_and_the_curtain_closes_behind_it(bool isRewarded, string words)
    {
        _isRewarded = isRewarded;
        Show(Film("walk"));
        Assert.True(IsCurtainClosed());
        Assert.Equal((true, ""), (Find("Words").ActiveInTree, Seconds));
        _game.Step(60);
        Assert.Equal((false, false, "6"), (IsCurtainClosed(), Find("Words").ActiveInTree, Seconds));
        Assert.False(Find("Wide").ActiveInTree);
        _game.Step(300);
        Assert.Equal((true, false, false), (Find("Wide").ActiveInTree, Find("Wide/Go").ActiveInTree, CanClose));
        Assert.False(Find("Ending").ActiveInTree);
        _game.Step(210);
        Assert.Equal((true, true, words), (IsCurtainClosed(), CanClose, Find("EndingText").Get<Label>()!.Text));
        // There is no page to open, so a tap beside the button will do too.
        _game.Tap(isRewarded ? Headless.PointOn("Leave") : new Vector2(300, 500));
        Assert.Equal(["mute", "seen", "Completed", "released", "sound"], _told);

        static bool IsCurtainClosed() => Math.Abs(Find("Left").Rect!.AnchoredPosition.X) < 100;
    }

    /// <summary>As a server sends them. One of them breaks in its middle.</summary>
    [Theory]
    [InlineData(int.MaxValue, "Completed")]
    [InlineData(12, "Error_VideoError")]
    public void A_film_file_is_shown_until_it_ends_or_breaks(int brokenPicture, string end)
    {
        var whole = new TestFilm { Pictures = 25 };
        TestFilm film = whole with { Picture = number => number == brokenPicture ? whole.Picture(number)[..30] : whole.Picture(number) };
        File.WriteAllBytes(_folder["film.avi"], film.Write());
        Show(new AdUnit(null, new VideoAdUnit(_folder["film.avi"], null), null, new AppMetadata("", "", null)));
        // The film is read beside the frames.
        for (int frame = 0; frame < 3000 && _windows.IsShowing && !CanClose; frame++, Thread.Sleep(1)) _game.Step();
        if (_windows.IsShowing) _game.Tap("Close");
        Assert.Equal(["mute", .. end == "Completed" ? ["seen"] : Array.Empty<string>(), end, "released", "sound"], _told);
    }

    [Fact]
    public void A_film_that_does_not_come_is_told_of_once()
    {
        Show(Film("nobody"));
        _game.Step(600);
        Assert.Equal(["mute", "Error_VideoError", "released", "sound"], _told);
        _told.Clear();
        // It stands still: Play is never answered with a picture.
        Show(new AdUnit(null, new VideoAdUnit("", new VideoClip { Play = "walk" }), null, new AppMetadata("", "", null)));
        Scenes.FindAll<VideoPlayer>()[0].PrepareCompleted += static player => player.Stop();
        _game.Step(600);
        Assert.Equal(["mute", "Error_VideoTimeout", "released", "sound"], _told);
    }

    [Fact]
    public void When_all_windows_go_during_a_film_the_game_is_heard_again()
    {
        Show(Film("walk"));
        _game.Step(60);
        _windows.DestroyAllWindows();
        Assert.Equal(["mute", "released", "sound"], _told);
    }

    [Fact]
    public void Nobody_is_locked_in_by_an_ad_that_gives_no_time()
    {
        Show(new AdUnit(null, new VideoAdUnit("", null), null, new AppMetadata("", "", null)));
        _game.Step();
        Assert.True(CanClose);
        _game.Tap("Close");
        Show(Postcard());
        Assert.True(CanClose);
    }

    /// <summary>A server's config may have meant milliseconds.</summary>
    [Fact]
    public void Nobody_is_kept_for_longer_than_the_longest_film()
    {
        _timer = 8000;
        Show(Postcard());
        _game.Step(13, 10);
        Assert.True(CanClose);
    }

    [Fact]
    public void A_page_is_offered_only_where_there_is_one()
    {
        _timer = 60;
        _hasPage = true;
        Show(Postcard());
        _game.Step(330);
        _game.Tap("Wide/Go");
        _game.Tap("Consume");
        Assert.Equal(["page", "page"], _told);
        Assert.Equal("Apple Hollow", Find("Wide/Title").Get<Label>()!.Text);
    }

    [Fact]
    public void An_endless_title_stays_in_its_place()
    {
        Show(Postcard() with { AppMetadata = new AppMetadata(new string('m', 1000), string.Concat(Enumerable.Repeat("and on ", 1000)), null) });
        _game.Step(330);
        foreach (string text in (string[])["Wide/Title", "Wide/Text"])
            Assert.InRange(Find(text).Get<Label>()!.TextBounds.Height, 1, Find("Wide").Rect!.Height / 2);
    }

    [Fact]
    public void The_window_speaks_the_players_language_and_remembers_it()
    {
        _windows.Localization.OverrideLanguage(SystemLanguage.Russian);
        Show(Postcard());
        Assert.Equal("Яблочный хутор", Find("Wide/Title").Get<Label>()!.Text);
        var later = new LocalizationManager(new AdCommonSettings());
        Assert.Equal("Играть", later.GetLocalizedValueByKey(LocaleKeys.CallToAction));
        // The game does not speak Traditional Chinese. What is no key is a text of its own.
        later.OverrideLanguage(SystemLanguage.ChineseTraditional);
        Assert.Equal(("Play now", "Play now, or tomorrow"), (later.Translate(LocaleKeys.CallToAction), later.Translate("Play now, or tomorrow")));
    }

    [Fact]
    public void The_back_key_belongs_to_the_ad_until_it_is_released()
    {
        Assert.False(_windows.TakesBackKey());
        _timer = 3;
        Show(Postcard());
        Keys.Add(new KeyEvent(KeyAction.Press, Key.Escape));
        _game.Step(20);
        Assert.Equal(("Cancelled", false), (_told[0], _windows.IsShowing));
        Keys.Add(new KeyEvent(KeyAction.Release, Key.Escape));
        _game.Step();
        Assert.Equal((true, false), (_windows.TakesBackKey(), _windows.TakesBackKey()));
    }

    /// <summary>It says that the gift is safe.</summary>
    [Fact]
    public void On_the_last_page_the_back_key_does_what_the_button_does()
    {
        (_isRewarded, _isClosable, _timer) = (true, false, 1);
        Show(Postcard());
        PressBack();
        Assert.True(_windows.IsShowing);
        _game.Step(80);
        PressBack();
        Assert.Equal(["seen", "Completed", "released"], _told.Except(["sound"]));

        void PressBack()
        {
            Keys.Add(new KeyEvent(KeyAction.Press, Key.Escape));
            _game.Step();
            Keys.Add(new KeyEvent(KeyAction.Release, Key.Escape));
            _game.Step();
        }
    }

    float? IAdUnitHandler.GetCloseAdButtonShowTimer(AdUnit adUnit) => _timer;

    float IAdUnitHandler.GetLoadingDelay(AdUnit adUnit) => 0;

    bool IAdUnitHandler.IsClosableByBackButton(AdUnit adUnit) => _isClosable;

    bool IAdUnitHandler.HasAdUrl(AdUnit adUnit) => _hasPage;

    bool IAdUnitHandler.IsRewarded(AdUnit adUnit) => _isRewarded;

    void IAdUnitHandler.OpenAdUrl(AdUnit adUnit) => _told.Add("page");

    void IAdUnitHandler.OnSeen(AdUnit adUnit) => _told.Add("seen");

    void IAdUnitHandler.OnClose(AdUnit adUnit, CloseReason reason)
    {
        _told.Add(reason.ToString());
        _windows.ReleaseAdWindow();
    }

    void IAdUnitHandler.Release() => _told.Add("released");

    private static string BuiltContent([CallerFilePath] string file = "") => Path.Combine(Path.GetDirectoryName(file)!, "..", "..", "build", "content");

    private static AdUnit Postcard() => new(new StaticAdUnit(Assets.Find<Sprite>("ui/panel")), null, null, new AppMetadata("America", "AmericaText", null));

    private static AdUnit Film(string play) => new(null, new VideoAdUnit("", new VideoClip { Play = play }), null, new AppMetadata("Sunny", "SunnyText", null));

    private static Node Find(string path) => Scenes.Find<AdWindow>()!.Node.Find(path)!;

    private void Show(AdUnit ad) => _windows.LoadAdWindow()!.Init(ad, this);
}
