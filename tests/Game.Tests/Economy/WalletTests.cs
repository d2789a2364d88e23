using Tillory.Common;
using Tillory.Core.Controller;
using Tillory.Core.State;

namespace Tillory.Tests.Economy;

public sealed class WalletTests : EconomyTest
{
    [Theory]
    [InlineData(100, true, 200, 1)]
    [InlineData(300, true, 0, 1)]
    [InlineData(301, true, 300, 0)]
    [InlineData(100, false, 300, 0)]
    public void MoneyAndWhatItBuysAreSavedTogether(int price, bool canDeliver, int softLeft, int boosters)
    {
        GameState state = Open();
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
        state = Open();
        Assert.Equal((softLeft, boosters), (state.BalanceController.Soft, state.BoostersController.GetBoosterAmount(BoosterType.Zen)));
    }
}
