namespace Tillory.Core.Controller;

/// <content>What the player has and has not put into the town: gifts, and what was put away.</content>
public sealed partial class MetaController
{
    public int GetStoredObjectAmount(string type) => Saved.GetStoredObjectState(type)?.Amount ?? 0;

    public IReadOnlyList<MetaStoredObjectState> StoredObjectStates => Saved.StoredObjectStates;

    /// <summary>What lies in storage. What the game no longer knows waits there unseen.</summary>
    public IReadOnlyList<PurchasableMetaObjectInfo> GetStoredObjectInfos() =>
        [.. StoredObjectStates.Where(static stored => stored.Amount > 0).Select(stored => FindObjectInfo(stored.Type)).OfType<PurchasableMetaObjectInfo>()];

    public void StoreObject(string type, int amount)
    {
        if (amount < 0) Log.TraceErrorFormat(FarmLogTag.Meta, "Can't store negative amount '{0}' of object '{1}'", amount, type);
        if (amount <= 0) return;
        MetaStoredObjectState stored = Saved.GetOrCreateStoredObjectState(type);
        stored.Amount = int.CreateSaturating((long)stored.Amount + amount);
        Owner.Save();
    }

    /// <summary>False when there are not so many. Then none is taken.</summary>
    public bool TryGetFromStore(string type, int amount)
    {
        if (Saved.GetStoredObjectState(type) is not { } stored || stored.Amount < amount) return false;
        stored.Amount -= amount;
        Owner.Save();
        return true;
    }
}
