/*
 * Checks the rules of one internal storage: it holds a single kind of goods, and goods and
 * reserved places share its room. A refused step is logged and the steps after it still run, so a
 * test compares both the final content and the whole log. The other tests cover what happens when
 * a storage is built from a saved state or gets less room.
 */
namespace Tillory.Tests.Meta;

/// <summary>A storage with room for five.</summary>
public sealed class StorageTests : GameTest
{
    /// <param name="content">Afterwards: what, how many, and how many places are reserved.</param>
    [Theory]
    [InlineData("put Egg 2", "Egg 2 0")]
    [InlineData("put Egg 2, put Milk 1", "Egg 2 0", "Put: !CanPut(resource, amount) (Milk, 1)")]
    [InlineData("put Egg 6", " 0 0", "Put: !CanPut(resource, amount) (Egg, 6)")]
    [InlineData("put Egg 3, reserve Egg 2, put Egg 1", "Egg 3 2", "Put: !CanPut(resource, amount) (Egg, 1)")]
    [InlineData("reserve Egg 2, reserve Milk 1", "Egg 0 2", "ReserveInput: !CanReserveInput(resource, amount) (Milk, 1)")]
    [InlineData("reserve Egg 1, release Egg 3", " 0 0", "UnReserveInput: ReservedAmount < amount (1 < 3)")]
    [InlineData("reserve Egg 1, release Milk 1", "Egg 0 1", "UnReserveInput: ResourceType != resource (Egg != Milk)")]
    [InlineData("put Egg 1, reserve Egg 1, take Egg 1", "Egg 0 1")]
    [InlineData("put Egg 1, take Egg 1, put Milk 1", "Milk 1 0")]
    [InlineData("put Egg 1, take Egg 2", "Egg 1 0", "Take: ResourceAmount < amount (1 < 2)")]
    [InlineData("put Egg 1, take Milk 1", "Egg 1 0", "Take: ResourceType != resource (Egg != Milk)")]
    [InlineData("take Egg 0", " 0 0", "Take: amount <= 0 (0)")]
    public void Goods_and_reserved_places_never_exceed_the_room(string steps, string content, string? error = null)
    {
        var storage = new RuntimeMetaProductionInternalStorage(new MetaInternalStorageState(), 5);
        foreach (string step in steps.Split(", "))
        {
            if (step.Split(' ') is not [var what, var resource, var amount]) throw new FormatException(step);
            Action<string, int> action = what switch
            {
                "put" => storage.Put,
                "take" => storage.Take,
                "reserve" => storage.ReserveInput,
                _ => storage.UnReserveInput,
            };
            action(resource, int.Parse(amount));
        }
        Assert.Equal(content, $"{storage.ResourceType} {storage.ResourceAmount} {storage.ReservedAmount}");
        Assert.Equal(error == null ? [] : [error], Log.Records.Select(static record => record.Text));
    }

    [Fact]
    public void With_less_room_goods_are_lost()
    {
        var saved = new MetaInternalStorageState { ResourceType = "Egg", ResourceAmount = 12 };
        // A room of 0 does not cut what was saved.
        Assert.Equal(12, new RuntimeMetaProductionInternalStorage(saved, 0).ResourceAmount);
        var storage = new RuntimeMetaProductionInternalStorage(saved, 10);
        var changes = new List<(int, int)>();
        storage.OnResourceAmountChanged.Subscribe(this, changes.Add);
        storage.UpdateMaxAmount(4);
        storage.Take("Egg", 1);
        // Pairs of the amount before and after. The cut from 12 to 10 happens while the storage is
        // built, before anybody listens, so the first pair starts at 10.
        Assert.Equal([(10, 4), (4, 3)], changes);
    }

    /// <summary>A workshop that makes something new since then would never begin.</summary>
    [Fact]
    public void Places_that_were_reserved_are_free_in_the_next_game()
    {
        var storage = new RuntimeMetaProductionInternalStorage(new MetaInternalStorageState(), 5);
        storage.ReserveInput("Egg", 1);
        // All 5 places can be had for milk, so neither the reservation nor its kind has outlived
        // the saving.
        Assert.True(new RuntimeMetaProductionInternalStorage(storage.GetState(), 5).CanReserveInput("Milk", 5));
    }
}
