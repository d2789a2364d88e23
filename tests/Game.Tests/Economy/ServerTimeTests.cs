using Tillory.Tests.Meta;

namespace Tillory.Tests.Economy;

/// <summary>Evenings on which the server tells the time late, or not at all. The day before it did.</summary>
public sealed class ServerTimeTests : TownTest, IDisposable
{
    private readonly CloudSettings _settings = new("http://backend.test");
    private readonly Reachability _network = SystemInfo.Reachability;

    /// <summary>As it really is.</summary>
    private DateTime _now = Noon;

    /// <summary>How far ahead the player has set the clock.</summary>
    private TimeSpan _lead;

    private bool _isOpen, _isFeast;

    public ServerTimeTests()
    {
        EmbedTown(SmallTown.Replace("<house type='House'", "<house type='House' build_time='30m'"), features: "PaidUpgrades");
        Tell("open answer");
        Build("Market", 5, 1);
        Play(GameState.Instance);
        GameState.Instance.BoostersController.CheckUnlockBoosters();
        Tell("close 1d");
    }

    void IDisposable.Dispose()
    {
        Dispose();
        SystemInfo.Reachability = _network;
        _settings.Dispose();
    }

    /// <summary>A machine, a heart and a house are there after half an hour. A gift lasts for an hour, and so does a feast, in place of the heart.</summary>
    /// <param name="minutes">That have passed for everything since it began.</param>
    [Theory]
    [InlineData("open begin 5m answer 5m", 10)]
    [InlineData("open feast 5m answer 5m", 10)]
    [InlineData("open begin clock 1d 5m answer", 5)]
    // The game is closed before there is an answer.
    [InlineData("open begin 5m close 10m open 1m", 6)]
    [InlineData("open begin 5m close 10m open 1m answer", 16)]
    [InlineData("open feast 5m close 10m open 1m close 5m open answer", 21)]
    [InlineData("open begin 5m close 1d open answer", 1445)]
    [InlineData("open begin 5m close 10m offline 1m", 16)]
    [InlineData("open feast 5m close 10m offline 1m close 5m open answer", 21)]
    // An evening without network.
    [InlineData("offline begin 5m answer 5m", 10)]
    [InlineData("offline begin 5m close 10m open 1m", 6)]
    [InlineData("offline begin 5m close 10m open 1m answer", 16)]
    [InlineData("offline begin 5m close 1d open answer", 1445)]
    // The server tells an earlier time than the player's clock did.
    [InlineData("clock 2d offline begin 5m answer 5m", 10)]
    [InlineData("clock 2d offline feast 5m close open 1m answer", 6)]
    [InlineData("clock 2d offline feast 5m close clock -2d open 1m answer", 6)]
    // Nobody answers, or much later.
    [InlineData("open begin silence 5m answer 5m", 10)]
    [InlineData("clock 2d open begin silence 5m answer", 5)]
    [InlineData("open silence feast 5m close 10m open 1m answer", 16)]
    public void What_has_begun_lasts_as_long_as_it_should(string story, int minutes)
    {
        Tell(story);
        GameState state = GameState.Instance;
        int[] left =
        [
            Round(state.BoostersController.GetUnlimitedBoosterTimeLeft(BoosterType.Shield).Span),
            Round(_isFeast ? state.LivesController.UnlimitedLivesLeft : state.LivesController.LivesDeliveryTimeLeft),
            Round(state.UpgradesDeliveryController.GetDeliveryTimeLeft("America", "Oven").Span),
            Round(TimeSpan.FromSeconds(House.BuildingTimeLeft)),
        ];
        Assert.Equal(new[] { 60, _isFeast ? 60 : 30, 30, 30 }.Select(length => Math.Max(0, length - minutes)), left);

        static int Round(TimeSpan time) => (int)Math.Round(time.TotalMinutes);
    }

    [Theory]
    [InlineData("open 5m", 0)]
    [InlineData("open 5m answer 1m", 100)]
    [InlineData("open 5m close open answer 1m", 100)]
    [InlineData("open silence", 100)]
    [InlineData("offline", 100)]
    public void A_market_pays_for_the_days_since_when_it_knows_of_them(string story, int coins)
    {
        Tell(story);
        Assert.Equal(coins, Market.OrderLogic.StoredCoins);
    }

    /// <summary>The player's clock is a day ahead.</summary>
    [Fact]
    public void What_was_paid_for_does_not_end_while_a_login_is_under_way()
    {
        Tell("open answer feast close clock 1d open");
        GameState state = GameState.Instance;
        state.TimeController.Watch(static () => true);
        Tell("silence 1m answer");
        Assert.True(state.LivesController.IsUnlimited);
    }

    [Fact]
    public void A_silent_server_keeps_nobody_in_yesterday()
    {
        Tell("open");
        TimeController time = GameState.Instance.TimeController;
        time.Watch(static () => true);
        Tell("silence");
        Assert.False(time.IsAvailable);
        Step(seconds: 20);
        Assert.True(time.IsAvailable);
    }

    [Fact]
    public void A_farm_from_another_machine_does_not_bring_its_guesses_along()
    {
        Tell("open feast");
        string sent = GameState.Instance.Describe().OuterXml;
        Tell("answer");
        Assert.True(GameState.Instance.ReplaceSave(sent));
        Tell("1m");
        GameState.Instance.LivesController.AddUnlimitedLives(TimeDelta.FromHours(1), "gift");
        Tell("close 1d open answer");
        Assert.False(GameState.Instance.LivesController.IsUnlimited);
    }

    /// <param name="story">
    /// "open" and "offline" open the game, "clock" sets the player's clock ahead, and times go by in the open game or without it. After a "silence" nobody
    /// waits for the server any more.
    /// </param>
    private void Tell(string story)
    {
        Queue<string> words = new(story.Split(' '));
        while (words.TryDequeue(out string? word))
        {
            switch (word)
            {
                case "open" or "offline":
                    SystemInfo.Reachability = word == "open" ? Reachability.LocalNetwork : Reachability.None;
                    OpenTown();
                    double start = Time.Real;
                    DateTime opened = _now;
                    Time.RealClock = () => start + (_now - opened).TotalSeconds;
                    _isOpen = true;
                    break;
                case "close":
                    World.Quit();
                    _isOpen = false;
                    break;
                case "answer":
                    LogIn(_now);
                    GoOn(TimeSpan.Zero);
                    break;
                case "clock":
                    _lead += ReadTime(words.Dequeue());
                    GoOn(TimeSpan.Zero);
                    break;
                case "silence":
                    Step(seconds: 6);
                    break;
                case "begin" or "feast":
                    Begin(isFeast: word == "feast");
                    break;
                default:
                    GoOn(ReadTime(word));
                    break;
            }
        }

        static TimeSpan ReadTime(string word) => TimeDelta.TryParse(word, out TimeDelta time) ? time.Span : throw new FormatException(word);
    }

    private void GoOn(TimeSpan time)
    {
        _now += time;
        Clock.Now = _now + _lead;
        if (_isOpen) Step();
    }

    private void Begin(bool isFeast)
    {
        GameState state = GameState.Instance;
        state.BoostersController.AddUnlimitedBooster(BoosterType.Shield, TimeDelta.FromHours(1), "gift");
        _isFeast = isFeast;
        if (isFeast) state.LivesController.AddUnlimitedLives(TimeDelta.FromHours(1), "gift");
        else Assert.True(state.LivesController.TrySubLives(1));
        Assert.True(state.UpgradesDeliveryController.TryStartDelivery("America", "Oven", 1, 100));
        Build("House", 1, 1);
    }
}
