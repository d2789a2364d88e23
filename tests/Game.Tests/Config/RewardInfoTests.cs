namespace Tillory.Tests.Config;

public class RewardInfoTests
{
    [Fact]
    public void Sums_put_the_same_things_together_and_products_keep_every_part()
    {
        RewardInfo a = With((BoosterType.Shield, 1), (BoosterType.Zen, 2)), b = With((BoosterType.Shield, 3), (BoosterType.PanicButton, 4));
        Assert.Equal(With((BoosterType.Shield, 4), (BoosterType.Zen, 2), (BoosterType.PanicButton, 4)), a + b);
        Assert.Equal(With((BoosterType.Zen, 2), (BoosterType.PanicButton, 4)), With((BoosterType.Zen, 2)) + With((BoosterType.PanicButton, 4)));
        Assert.Equal(With((BoosterType.Zen, 13)), With((BoosterType.Zen, 1), (BoosterType.Zen, 3)) + With((BoosterType.Zen, 4), (BoosterType.Zen, 5)));
        Assert.Equal(With((BoosterType.Shield, 2), (BoosterType.Zen, 4)), a * 2);
        Assert.True((a * 0).IsEmpty);
        Assert.False(With((BoosterType.Zen, 0)).IsEmpty);
        Assert.NotEqual(With((BoosterType.Zen, 2), (BoosterType.Shield, 1)), a);

        var week = new RewardInfo
        {
            UnlimitedBoosters = { new RewardUnlimitedBoosterInfo { Time = TimeDelta.FromMsLong(604_800_001) } },
            UnlimitedLives = TimeDelta.FromMsLong(604_800_001),
        };
        Assert.Equal(week, week.Clone());
        Assert.NotSame(week.UnlimitedBoosters[0], week.Clone().UnlimitedBoosters[0]);
    }

    [Fact]
    public void Texts_are_as_logs_and_players_know_them()
    {
        Assert.Equal("(empty)", new RewardInfo().ToString());
        RewardInfo reward = With((BoosterType.Zen, 2));
        reward.UnlimitedBoosters.Add(new RewardUnlimitedBoosterInfo { BoosterType = BoosterType.Shield, Time = TimeDelta.FromHours(25) });
        reward.MetaObjects.Add(new RewardMetaObjectInfo { MetaObjectType = "Bakery", Amount = 1 });
        Assert.Equal("(0 soft, 0 suns, 0 lives, 00:00:00 unlim lives, 2 Zen, 25:00:00 UnlimitedShield, (collectibles: ), (meta objects: 1 Bakery))",
            reward.ToString());
        Assert.Equal(["1 234 567", "999", "0", "-1 500"], new[] { 1234567, 999, 0, -1500 }.Select(SoftCurrencyUtils.GetPrettyString));
    }

    private static RewardInfo With(params (BoosterType Type, int Amount)[] boosters) =>
        new() { Boosters = [.. boosters.Select(static booster => new RewardBoosterInfo { BoosterType = booster.Type, Amount = booster.Amount })] };
}
