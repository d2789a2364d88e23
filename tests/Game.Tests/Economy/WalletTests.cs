/*
 * Checks that coins, materials, boosters and rewards change together or not at all, and that the
 * change lasts. A test opens a game state and spends or gives through its controllers; where
 * lasting matters it calls Open again, so that the amounts compared come from the save and not
 * from memory. The 300 coins and 5 wood of a new player are the base of the sums, except where a
 * test writes its own save before opening.
 */
namespace Tillory.Tests.Economy;

public sealed class WalletTests : EconomyTest
{
    /// <summary>
    /// A price of exactly 300 is still affordable, one of 301 is not. In the last row the money
    /// would do, but the delivery answers false, so all 300 coins stay.
    /// </summary>
    [Theory]
    [InlineData(100, true, 200, 1)]
    [InlineData(300, true, 0, 1)]
    [InlineData(301, true, 300, 0)]
    [InlineData(100, false, 300, 0)]
    public void Money_and_what_it_buys_are_saved_together(int price, bool canDeliver, int softLeft, int boosters)
    {
        GameState state = Open();
        // Copied after Open and before the purchase, so that the delivery can compare the save
        // with the state before any coin was taken.
        File.Copy(PathOf("save.xml"), PathOf("before.xml"));

        bool isBought = state.BalanceController.TryBuy(price, "booster_buy", () =>
        {
            if (!canDeliver) return false;
            state.BoostersController.AddBooster(BoosterType.Zen, 1, "buy");
            // If the game ended here, the player would still have the money.
            Assert.Equal(File.ReadAllText(PathOf("before.xml")), File.ReadAllText(PathOf("save.xml")));
            return true;
        });

        Assert.Equal(boosters == 1, isBought);
        // Only a new state shows whether coins and booster were both written once the delivery had
        // answered true.
        state = Open();
        Assert.Equal((softLeft, boosters), (state.BalanceController.Soft, state.BoostersController.GetBoosterAmount(BoosterType.Zen)));
    }

    [Theory]
    // The player has 300 coins and 5 pieces of wood.
    [InlineData(300, 5, true)]
    [InlineData(0, 0, true)]
    [InlineData(301, 1, false)]
    [InlineData(1, 6, false)]
    [InlineData(1, -1, false)]
    public void The_town_takes_all_of_a_price_or_nothing(int soft, int wood, bool isBought)
    {
        GameState state = Open();
        var price = new MetaObjectPriceInfo
        {
            Soft = soft,
            CollectiblePriceInfos = { new MetaObjectCollectiblePriceInfo { Type = CollectibleType.Wood, Amount = wood } },
        };
        Assert.Equal(isBought, MetaObjectPriceHelper.TryBuy(price, state.BalanceController, state.CollectiblesController, "meta"));
        // A refused price leaves both amounts whole: with 1 coin and 6 wood the coin could be
        // paid, yet 300 stays. A negative amount of wood refuses the price too and does not add
        // wood.
        Assert.Equal(isBought ? (300 - soft, 5 - wood) : (300, 5),
            (state.BalanceController.Soft, state.CollectiblesController.GetCollectibleAmount(CollectibleType.Wood)));
    }

    [Fact]
    public void What_a_new_player_begins_with_is_given_once()
    {
        GameState state = Open();
        Assert.Equal((300, 5), (state.BalanceController.Soft, state.CollectiblesController.GetCollectibleAmount(CollectibleType.Wood)));
        state.CollectiblesController.SubtractCollectible(CollectibleType.Wood, 6);
        // Works only because the refused 6 took nothing: 5 - 5 = 0. The single log record below
        // shows that this call raised no complaint.
        state.CollectiblesController.SubtractCollectible(CollectibleType.Wood, 5);
        Assert.True(state.BalanceController.TrySubSoft(300, "lives_restore"));
        Assert.Equal("Can't subtract collectible 'Wood' amount '6'", Assert.Single(Log.Records).Text);

        state = Open();
        // Having nothing left must not be taken for being new, or the 300 coins and 5 wood would
        // come back with each start.
        Assert.Equal((0, 0), (state.BalanceController.Soft, state.CollectiblesController.GetCollectibleAmount(CollectibleType.Wood)));
    }

    [Fact]
    public void Whoever_has_more_than_can_be_counted_loses_nothing_by_a_gift()
    {
        File.WriteAllText(PathOf("save.xml"), "<root client='35000017' version='25'><progress farm='Sunny' level='1' last_level_won='true'/></root>");
        GameState state = Open();
        const int all = int.MaxValue;
        var reward = new RewardInfo
        {
            Soft = all, Suns = all, Lives = all,
            Boosters = { new RewardBoosterInfo { BoosterType = BoosterType.Zen, Amount = all } },
            Collectibles = { new RewardCollectibleInfo { CollectibleType = CollectibleType.Wood, Amount = all } },
            MetaObjects = { new RewardMetaObjectInfo { MetaObjectType = "Bench", Amount = all } },
        };
        // Unchecked, int.MaxValue + int.MaxValue wraps to -2, so both sum and product have to stop
        // at int.MaxValue.
        Assert.Equal((reward, reward), (reward + reward, reward * 2));
        // The second gift meets amounts that are already full.
        for (int gift = 0; gift < 2; gift++) new RewardHelper(state).GetReward(reward, "test");
        Assert.Equal((all, all, all), (state.BalanceController.Soft, state.EndlessGameplayController.Suns, state.LivesController.Lives));
        Assert.Equal((all, all, all), (state.BoostersController.GetBoosterAmount(BoosterType.Zen),
            state.CollectiblesController.GetCollectibleAmount(CollectibleType.Wood), state.MetaController.GetStoredObjectAmount("Bench")));
    }

    [Fact]
    public void A_reward_waits_until_it_is_handed_out()
    {
        Open().RewardController.SetPendingRewardInfo("level_won", new RewardInfo { Soft = 50 });
        // The reward was set on another state, so it can be found here only if it was saved.
        GameState state = Open();
        var rewards = new RewardHelper(state);
        foreach (string id in state.RewardController.PendingRewardIds)
        {
            rewards.GetReward(state.RewardController.GetPendingRewardInfo(id)!, "pending_reward");
            // Reset inside the loop, after the reward was read and given; PendingRewardIds
            // therefore has to bear a removal while it is walked through.
            state.RewardController.ResetPendingRewardInfo(id);
        }
        state = Open();
        Assert.Equal((350, false), (state.BalanceController.Soft, state.RewardController.HasPendingRewardInfo));
    }
}
