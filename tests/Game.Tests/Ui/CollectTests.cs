using System.Numerics;

namespace Tillory.Tests.Ui;

public class CollectTests : WorldTest
{
    private readonly Node _coins;
    private readonly CollectManager _collect;

    public CollectTests()
    {
        _coins = new Node("Coins") { Position = new Vector3(-500, 700, 0) };
        _collect = new Node("Collect").Add(new CollectManager { Block = new Node("Block") { Active = false } });
        for (int i = 0; i < 7; i++)
        {
            var item = new Node($"Item{i}", _collect.Node) { Active = false };
            item.Add(new CollectItem { ItemIcon = item.Add<Image>(), CoinEffects = new Node("Coin", item), HeartEffects = new Node("Heart", item) });
        }
        var picture = new Sprite(new Texture(1, 1), default) { Size = Vector2.One, Area = default, Pivot = default };
        _collect.Init(_coins, _coins,
            new SharedSpriteSetup { Entries = { new SharedSpriteSetup.Entry { Type = SharedSpriteType.IconSoft, Sprite = picture } } });
    }

    private Node[] Flying => [.. _collect.Node.Children.Where(static item => item.Active)];

    [Fact]
    public void Coins_fly_one_after_the_other_and_taps_wait_for_the_last()
    {
        _collect.SpawnSoftAuto(0, Vector2.Zero, false);
        Assert.False(_collect.Block.Active);
        _collect.SpawnSoftAuto(40, Vector2.Zero, false);
        Assert.Equal(5, Flying.Length);
        Step(0.05f, 5);
        Assert.Equal([true, true, true, false, false], Flying.Select(static coin => coin.Position.X < 0));

        _collect.SpawnSoftAuto(5, Vector2.Zero, false);
        Assert.Equal((7, 0), (Flying.Length, _collect.InactiveItems));
        Step(0.05f, 15);
        Assert.True(_collect.Block.Active);
        Step(0.05f, 30);
        Assert.Equal((0, false), (Flying.Length, _collect.Block.Active));
        Assert.All(_collect.Node.Children.Take(7), coin => Assert.Equal(_coins.Position, coin.Position));
    }

    [Fact]
    public void Taps_wait_until_a_whole_sequence_has_arrived()
    {
        _collect.EndSequence();
        _collect.StartSequence();
        _collect.SpawnSoftAuto(1, Vector2.Zero, true);
        Step(0.1f, 20);
        Assert.Empty(Flying);
        _collect.StartSequence();
        _collect.SpawnOther(null, _coins, new Vector2(200, -100));
        Step(0.1f, 9);
        Assert.Equal(200, Flying[0].Position.X);
        _collect.EndSequence();
        Assert.True(_collect.Block.Active);
        Step(0.1f, 3);
        Assert.False(_collect.Block.Active);
        Assert.Equal(new Vector3(200, 700, 0), _collect.Node.Children[0].Position);
    }
}
