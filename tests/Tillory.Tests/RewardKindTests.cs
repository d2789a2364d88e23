using System.Reflection;
using QN.Utils.Xml;

namespace Tillory.Tests;

/// <summary>What is easily forgotten with a new kind of reward.</summary>
public sealed class RewardKindTests
{
    [Fact]
    public void Whatever_a_reward_counts_is_seen_and_reaches_the_player()
    {
        // Suns are kept only by those who have won everything.
        using var game = new MenuGame(PlayedGame.Won);
        Assert.Equal(Saved(), Saved());
        foreach (PropertyInfo kind in typeof(RewardInfo).GetProperties().Where(static kind => kind.IsDefined(typeof(SavedAttribute))))
        {
            if (kind.PropertyType.IsGenericType) continue;
            var reward = new RewardInfo();
            kind.SetValue(reward, kind.PropertyType == typeof(int) ? 1 : TimeDelta.FromMin(60));
            Assert.True(Gift.AllOf(reward, game.State.SpriteSetupController).Any(static gift => gift.Icon != null), $"Nobody sees {kind.Name}.");
            string before = Saved();
            new RewardHelper(game.State).GetReward(reward, "test");
            Assert.True(before != Saved(), $"Nobody keeps {kind.Name}.");
        }
        Assert.Empty(game.Errors);

        string Saved() => game.State.Describe().OuterXml;
    }
}
