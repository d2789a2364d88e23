namespace Tillory.Tests;

public sealed class UpgradesShopTests : IDisposable
{
    private readonly MenuGame _game = new("""farm="America" level="12" """, """<balance soft="1000"/>""");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_old_machine_turns_into_the_new_one_when_the_player_has_signed_for_it()
    {
        MainThread.Post(() => new CommonWindowHelper(_game.Windows).TryShowFarmUpgradesShopWindow());
        _game.Until("FarmUpgradesShopWindow");
        _game.Wait(.6f);
        _game.Press("Buy");
        _game.Press("SoftSkip");
        _game.Until("UpgradesDeliveryWindow");
        _game.Wait(2);
        Assert.Equal((true, 0), (IsThere("Details/Delivery"), CountNewMachines()));

        _game.Press("Claim");
        _game.Wait(1);
        int seen = 0;
        for (int frame = 0; frame < 120; frame++, _game.Game.Step()) seen += CountNewMachines();
        Assert.InRange(seen, 20, 100);
        Assert.Equal((false, false, true), (IsThere("UpgradesDeliveryWindow"), IsThere("Details/Delivery"), IsThere("Details/Available")));
        Assert.Empty(_game.Errors);
    }

    private static bool IsThere(string name) => Scenes.FindAll(name).Count > 0;

    private static int CountNewMachines() => Scenes.FindAll("Icons/NewIcon").Count;
}
