using System.Text;

namespace Tillory.Tests.Ui;

public class WindowTests : WorldTest
{
    private readonly List<string> _story = [];
    private readonly WindowManager _manager;
    private readonly WindowCache _cache;
    private readonly LateBundles _bundles;

    public WindowTests()
    {
        new Node("Camera").Add<Camera>();
        Assets.LoadFile(WriteBundle());
        WindowCanvas canvas = WindowCanvas.Create();
        _cache = new WindowCache(canvas);
        (IBundlesLoader<BundleTag> loader, _bundles) = LateBundles.Create();
        _bundles.AreOnDevice = true;
        _manager = new WindowManager(new WindowContentLoader(new WindowContentSetup().Add(typeof(Postcard), WindowContentType.Common), _cache), _cache, canvas, loader);
        Cache<WindowBackground>();
        Cache<Letter>();
        Cache<Parcel>();
        Cache<Stubborn>();
        Assert.True(_manager.TryLoadWindowBackground().State == PromiseState.Resolved);
        EventManager.Subscribe<WindowAppear>(this, _ => _story.Add("appear"));
        EventManager.Subscribe<WindowShow>(this, _ => _story.Add("show"));
        EventManager.Subscribe<WindowDisappear>(this, _ => _story.Add("disappear"));
        EventManager.Subscribe<WindowHide>(this, _ => _story.Add("hide"));
        EventManager.Subscribe<WindowStateChanged>(this, change => _story.Add($"{change.State}{(change.Force ? "!" : "")}"));
    }

    [Fact]
    public void Every_way_through_a_windows_life_tells_its_story_in_order()
    {
        WindowController letter = Open<Letter>();
        Expect("appear", "Appear");
        letter.Show();
        Step(0.1f, 4);
        Expect();
        Step(0.1f, 2);
        Expect("OnShown", "show", "Shown");

        letter.Hide();
        letter.Hide();
        Expect("disappear", "Disappear");
        Step(0.1f, 2);
        Assert.True(letter.Node.Active);
        Step(0.1f, 2);
        Expect("hide", "Hidden", "Deinit");
        Assert.False(letter.Node.Active);

        letter.Show(true);
        Expect("appear", "Appear!", "OnShown", "show", "Shown");
        letter.Suspend();
        letter.Hide();
        Expect("Suspended");
        letter.WakeUp();
        Expect("OnShown", "show", "Shown");
        letter.ForceHide();
        Expect("disappear", "Disappear", "hide", "Hidden", "Deinit");

        letter.Show();
        letter.Hide();
        Step(0.1f, 20);
        Expect("appear", "Appear", "disappear", "Disappear", "hide", "Hidden", "Deinit");
        letter.Show(true);
        _story.Clear();
        letter.KillSilently();
        Expect("Deinit", "Hidden!");
        letter.DelayedShow(1);
        Assert.Equal(WindowState.Suspended, letter.State);
        Assert.Empty(Log.Exceptions);
    }

    [Fact]
    public void Windows_stack_wait_in_line_and_open_one_at_a_time()
    {
        WindowController letter = Open<Letter>();
        Step(0.1f, 10);
        Assert.True(_manager.IsBackgroundShown);
        List<string> later = [];
        _manager.ShowOrEnqueueSingleWindow<Letter>();
        _manager.ShowOrEnqueueSingleWindow<Parcel>(window =>
        {
            later.Add("parcel");
            window.Controller.Show();
        });
        _manager.EnqueueCallback(() => later.Add("callback"));
        _manager.ShowOrEnqueueSingleWindow<Stubborn>();
        Assert.Empty(later);

        letter.Hide();
        Assert.Equal(["parcel"], later);
        Assert.IsType<Parcel>(_manager.CurrentWindow!.Window);
        Step(0.1f, 10);
        WindowController stubborn = Open<Stubborn>();
        Assert.Equal(2, _manager.ActiveWindowsCount);
        Step(0.1f, 10);
        stubborn.Hide();
        Assert.Equal(["parcel"], later);
        _manager.CurrentWindow!.Hide();
        Assert.Equal(["parcel", "callback"], later);
        Assert.False(_manager.HasWindows);
    }

    [Fact]
    public void The_back_key_and_a_click_beside_it_close_only_who_wants_that()
    {
        WindowController letter = Open<Letter>();
        PressBack();
        Assert.Equal(WindowState.Appear, letter.State);
        Step(0.1f, 10);
        _manager.TryToHideByBackgroundClick();
        Assert.Equal(WindowState.Shown, letter.State);
        PressBack();
        Assert.Equal(WindowState.Disappear, letter.State);
        Step(0.1f, 10);

        WindowController stubborn = Open<Stubborn>();
        Step(0.1f, 10);
        _story.Clear();
        PressBack();
        Expect("back");
        _manager.TryToHideAllWindows();
        Assert.Equal(WindowState.Disappear, stubborn.State);
    }

    [Fact]
    public void A_click_beside_them_closes_nothing_while_windows_come_and_go()
    {
        WindowController stubborn = Open<Stubborn>();
        _manager.TryToHideByBackgroundClick();
        Assert.Equal(WindowState.Appear, stubborn.State);
        Step(0.1f, 10);
        WindowController letter = Open<Letter>();
        Step(0.1f, 10);
        letter.Hide();
        _manager.TryToHideByBackgroundClick();
        Assert.Equal(WindowState.Shown, stubborn.State);
        Step(0.1f, 10);
        _manager.TryToHideByBackgroundClick();
        Assert.Equal(WindowState.Disappear, stubborn.State);
    }

    [Fact]
    public void Whoever_leaves_the_back_key_and_returns_at_once_keeps_its_place()
    {
        BackButtonListener keys = BackButtonListener.Instance;
        bool returns = true;
        keys.Subscribe(First);
        keys.Subscribe(Second);
        PressBack();
        PressBack();
        Expect("first", "second", "first", "second");
        returns = false;
        PressBack();
        PressBack();
        Expect("first", "second", "second");

        bool First()
        {
            _story.Add("first");
            keys.Unsubscribe(First);
            if (returns) keys.Subscribe(First);
            return false;
        }

        bool Second()
        {
            _story.Add("second");
            return true;
        }
    }

    [Fact]
    public void A_piece_of_a_window_hears_what_it_listens_to_until_the_window_closes()
    {
        WindowController letter = Open<Letter>();
        var seal = new Node("Seal", letter.Node).Add<Seal>();
        for (int opened = 0; opened < 3; opened++)
        {
            letter.Show(true);
            _story.Clear();
            seal.Init(_story);
            seal.Init(_story);
            seal.Touch();
            Expect("bus", "game", "button");
            letter.ForceHide();
            _story.Clear();
            seal.Touch();
            Expect();
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_destroyed_component_hears_nothing_also_one_that_nobody_ever_saw(bool isSeen)
    {
        var seal = new Node("Seal") { Active = isSeen }.Add<Seal>();
        seal.Init(_story);
        seal.Node.Destroy();
        seal.Touch();
        Expect("bus", "game", "button");
        Step();
        seal.Touch();
        Expect();
    }

    [Fact]
    public void Whoever_asks_for_a_window_that_is_just_leaving_gets_it_back()
    {
        WindowController letter = Open<Letter>();
        Step(0.1f, 6);
        letter.Hide();
        Step(0.1f);
        using (MainThread.Enter()) _manager.ShowWindowNoWait<Letter>(static window => window.Controller.Show());
        Step(0.1f, 20);
        Assert.True(letter.IsVisible);
        Assert.Equal(1, _manager.ActiveWindowsCount);
    }

    [Fact]
    public void The_veil_stays_when_one_window_follows_another()
    {
        WindowController letter = Open<Letter>();
        Step(0.1f, 10);
        CanvasGroup veil = Scenes.Find<WindowBackground>()!.Get<CanvasGroup>()!;
        letter.Hide();
        Open<Parcel>();
        for (int i = 0; i < 10; i++)
        {
            Step(0.05f);
            Assert.True(veil.Node.Active);
            Assert.Equal(1, veil.Alpha);
        }
        _manager.CurrentWindow!.Hide();
        Step(0.1f, 10);
        Assert.False(veil.Node.Active || _manager.IsBackgroundShown);
    }

    [Fact]
    public void A_window_that_its_opener_fails_to_show_can_be_opened_again()
    {
        _manager.ShowWindowNoWait<Letter>(static _ => throw new InvalidOperationException("no letter"));
        Assert.Equal("no letter", Assert.Single(Log.Exceptions).Message);
        Assert.False(_manager.HasWindows);
        WindowController letter = Open<Letter>();
        bool asked = false;
        _manager.ShowWindowNoWait<Letter>(_ => asked = true);
        Assert.False(asked);
        Assert.Same(letter, _manager.CurrentWindow);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_window_that_had_to_be_fetched_opens_unless_another_scene_has_begun(bool isOtherScene)
    {
        using (MainThread.Enter()) _manager.ShowWindowNoWait<Postcard>();
        Assert.True(_manager.HasWindows);
        if (isOtherScene)
        {
            _manager.RefreshSceneRelatedWindows();
            Cache<Postcard>(); // the next scene has its own use for it
        }
        _bundles.Request("windows_common").Resolve(new BundlesHolder(autoClear: false).Hold("windows_test", Assets.Loaded("windows_test")!));
        Step(0.1f, 3);
        Assert.Equal(!isOtherScene, _manager.HasActiveWindow<Postcard>());
        Assert.Equal(!isOtherScene, _manager.HasWindows);
    }

    [Fact]
    public void The_end_of_a_scene_takes_all_windows_and_nobody_in_line_opens()
    {
        Open<Letter>();
        Open<Parcel>();
        bool ran = false;
        _manager.EnqueueCallback(() => ran = true);
        EventManager.Fire(new SceneLoadingStarted());
        _manager.RefreshSceneRelatedWindows();
        _manager.OnSceneUnloaded();
        Step();
        Assert.False(ran || _manager.HasWindows || _manager.IsBackgroundShown);
        Assert.False(_cache.Contains(typeof(Letter)));
    }

    [Theory]
    [InlineData(WindowContentType.FarmUpgrades, "windows_common")]
    [InlineData(WindowContentType.Farm, "windows_farm")]
    [InlineData(WindowContentType.StrikeMeta, "windows_mainmenu")]
    [InlineData(WindowContentType.CurrencyConversion, "windows_currencyconversion")]
    public void Each_group_of_windows_has_its_bundle(WindowContentType group, string bundle) => Assert.Equal(bundle, WindowBundleResolver.GetBundleName(group));

    private static string WriteBundle()
    {
        string path = Path.Combine(AppPaths.Data, "windows_test.bundle");
        BundleFile.Write(path, "windows_test", [],
        [
            Window("WindowBackground", "<WindowBackground/><Image/><Button/>"), Window("CommonUi", "<CommonUi/>"),
            Window("Letter", "<CanvasGroup/><WindowController backButtonHide=\"true\"/><Letter/>"),
            Window("Parcel", "<CanvasGroup/><WindowController/><Parcel/>"),
            Window("Postcard", "<CanvasGroup/><WindowController/><Postcard/>"),
            Window("Stubborn", "<CanvasGroup/><WindowController backgroundHide=\"true\" withBackground=\"false\"/><Stubborn/>"),
        ]);
        return path;

        static (AssetKind, string, byte[]) Window(string name, string parts) =>
            (AssetKind.Template, name, Encoding.UTF8.GetBytes($"<Object name=\"{name}\" size=\"10 10\">{parts}</Object>"));
    }

    private void Cache<T>() => _cache.Save(typeof(T), Assets.Find<Template>("windows_test/" + typeof(T).Name)!);

    private WindowController Open<T>() where T : BaseWindow
    {
        _manager.ShowWindowNoWait<T>();
        WindowController opened = _manager.CurrentWindow!;
        Assert.IsType<T>(opened.Window);
        ((Noted)opened.Window).Story = _story;
        return opened;
    }

    private void Expect(params string[] story)
    {
        Assert.Equal(story, _story);
        _story.Clear();
    }

    private static void PressBack()
    {
        Keys.Add(new KeyEvent(KeyAction.Press, Key.Escape));
        Keys.Add(new KeyEvent(KeyAction.Release, Key.Escape));
        Step();
    }
}

public abstract class Noted : BaseWindow
{
    public List<string> Story { get; set; } = [];

    public override void Deinit() => Story.Add("Deinit");

    public override void OnShown() => Story.Add("OnShown");

    public override void OnBackButtonPressed() => Story.Add("back");
}

public sealed class Letter : Noted;

public sealed class Seal : WindowPart
{
    private readonly EventBus _bus = new();
    private readonly Button _button = new Node("Button").Add<Button>();
    private List<string> _story = [];

    public void Init(List<string> story)
    {
        _story = story;
        Listen(_bus, OnBus);
        Listen<TutorialCacheUpdated>(OnGame);
        Listen(_button, OnButton);
    }

    public void Touch()
    {
        _bus.Fire();
        EventManager.Fire(new TutorialCacheUpdated());
        _button.OnClicked(null!);
    }

    private void OnBus() => _story.Add("bus");

    private void OnGame(TutorialCacheUpdated _) => _story.Add("game");

    private void OnButton() => _story.Add("button");
}

public sealed class Parcel : Noted;

public sealed class Stubborn : Noted;

public sealed class Postcard : Noted;
