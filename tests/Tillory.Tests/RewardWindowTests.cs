using System.Numerics;

namespace Tillory.Tests;

public sealed class RewardWindowTests : IDisposable
{
    private readonly MenuGame _game = new("""farm="America" level="9" """, """<balance soft="100"/><lives lives="2"/>""");

    private int Soft => _game.State.BalanceController.Soft;

    private IReadOnlyList<string> Pending => _game.State.RewardController.PendingRewardIds;

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("Buttons/Claim")]
    [InlineData("RewardWindow/Hurry")]
    public void A_reward_waits_in_the_saved_game_until_the_player_takes_it(string taken)
    {
        Show(new RewardInfo { Soft = 250, Lives = 1 });
        _game.Press("RewardWindow/Hurry");
        _game.Wait(.1f);
        Assert.Equal((100, 2), (Soft, _game.State.LivesController.Lives));
        Assert.Equal(["reward"], Pending);

        // With all gifts there, the first press takes them.
        _game.Press(taken);
        _game.Wait(2);
        Assert.Equal((350, 3), (Soft, _game.State.LivesController.Lives));
        Assert.Empty(Pending);
        Assert.False(_game.Windows.HasWindows);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void A_press_hurries_gifts_that_already_fly()
    {
        Show(new RewardInfo { Soft = 250, Lives = 1 });
        Vector2 place = Headless.PointOn("RewardWindow/Hurry");
        _game.Press("RewardWindow/Hurry");
        _game.Press("RewardWindow/Hurry");
        Assert.Equal(100, Soft);
        _game.Game.Tap(place);
        Assert.Equal(350, Soft);
        _game.Wait(2);
        Assert.False(_game.Windows.HasWindows);
        Assert.Empty(_game.Errors);
    }

    [Fact]
    public void No_reward_is_lost_when_it_cannot_be_shown_or_its_window_is_closed()
    {
        Show(new RewardInfo { Soft = 10 });
        Show(new RewardInfo { Soft = 5 });
        Assert.Equal((100, 2), (Soft, Pending.Count));

        _game.Windows.HideAllWindows(force: true);
        _game.Wait(.2f);
        Assert.Equal((115, 0), (Soft, Pending.Count));
    }

    [Fact]
    public void The_gifts_of_a_chest_come_when_it_is_open_and_an_ad_doubles_them()
    {
        var film = new TestAds();
        _game.State.AdvertisementController.ActiveProvider = film;
        var reward = new RewardInfo { Soft = 50 };
        MainThread.Post(() =>
        {
            GameState state = _game.State;
            var owed = new OwedReward("chest", "test", reward, state.RewardController, new CommonRewardProcessor(state));
            _game.Windows.ShowWindowNoWait<RewardWindow>(window => window.Init(reward, "Common", owed, new CommonWindowHelper(_game.Windows),
                state.AdvertisementController, state.SpriteSetupController, state.LocaleController, canMultiply: true, ProgressRewardChestType.Rare));
        });
        _game.Until("RewardWindow");
        GiftAnimationSlot gift = Scenes.Find<GiftAnimationSlotsContainer>()!.ActiveSlots[0];
        _game.Wait(2);
        Assert.False(gift.IsShown);
        _game.Wait(3);
        Assert.True(gift.IsShown);

        _game.Press("Buttons/Double");
        // The game could be closed while the film's last picture is still there.
        TestAds.See();
        Assert.Equal(100, _game.State.RewardController.GetPendingRewardInfo("chest")!.Soft);
        film.End();
        _game.Wait(3);
        Assert.Equal((200, 0), (Soft, Pending.Count));
        Assert.Empty(_game.Errors);
    }

    [Theory]
    [InlineData(5, false, 5, 0)]
    [InlineData(6, false, 4, 2)]
    [InlineData(8, true, 4, 4)]
    [InlineData(9, false, 5, 4)]
    public void Gifts_stand_in_one_line_or_two(int count, bool hasTownObject, int first, int second)
    {
        var reward = new RewardInfo { Soft = 1, Lives = 1, UnlimitedLives = TimeDelta.FromMin(90) };
        if (hasTownObject) reward.MetaObjects.Add(new RewardMetaObjectInfo { MetaObjectType = "Bakery", Amount = 3 });
        CollectibleType[] materials = [CollectibleType.Wood, CollectibleType.Nails, CollectibleType.Bricks, CollectibleType.Glass, CollectibleType.Paint];
        reward.Collectibles.AddRange(materials.Take(count - 3).Select(static type => new RewardCollectibleInfo { CollectibleType = type, Amount = 2 }));
        if (count > 8) reward.UnlimitedBoosters.Add(new RewardUnlimitedBoosterInfo { BoosterType = BoosterType.Zen, Time = TimeDelta.FromMin(2160) });

        Show(reward);
        GiftAnimationSlotsContainer gifts = Scenes.Find<GiftAnimationSlotsContainer>()!;
        Assert.Equal((first, second), (CountIn(gifts.FirstLineTransform), CountIn(gifts.SecondLineTransform)));
        Assert.Equal((second > 0, hasTownObject), (gifts.SecondLineTransform.Active, gifts.CenterItemSlot.Node.Active));
        Assert.Equal(count + (hasTownObject ? 1 : 0), gifts.ActiveSlots.Count);
        Assert.All(gifts.ActiveSlots.Where(static slot => slot.SlotType != RewardSlotType.MetaObject), static slot => Assert.NotNull(slot.SlotIcon));
        Assert.Equal("1h 30m", gifts.ActiveSlots.Single(static slot => slot.SlotType == RewardSlotType.UnlimitedLives).ValueText.Text);
        Assert.Equal(hasTownObject ? "3" : "", gifts.CenterItemSlot.ValueText.Text);
    }

    [Fact]
    public void Durations_are_short_and_rounded() => Assert.Equal(["0m", "30m", "1h", "1h 30m", "3h", "1d", "1d 12h", "2d"],
        new[] { .5f, 30, 59.8f, 90, 180, 1440, 2160, 2880 }.Select(minutes => GiftAnimationSlotsContainer.TimeToPretty(TimeDelta.FromSec(minutes * 60),
            _game.State.LocaleController)));

    private void Show(RewardInfo reward)
    {
        MainThread.Post(() => new CommonWindowHelper(_game.Windows).TryShowRewardWindow(reward, "Common", "test"));
        _game.Until("RewardWindow");
        _game.Wait(.1f);
    }

    private static int CountIn(Node line) => line.Children.Count(static slot => slot.Active);
}
