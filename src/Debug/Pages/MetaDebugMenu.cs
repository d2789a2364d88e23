/*
 * Draws the town page: speed, restoration, order override and dialogs on the left, one field per
 * collectible on the right. Amounts live in CollectiblesController, while a dictionary keeps what
 * is typed in each field between draws. SetAll changes the amounts in one go and empties that
 * dictionary, so that the fields read the real amounts again.
 */
namespace Tillory.Starter.DebugDrawables.Menus;

/// <summary>The town: its speed, its old buildings, what its people want, and building materials.</summary>
public sealed class MetaDebugMenu(IDebugMenuOwner owner) : BaseDebugMenu(owner)
{
    /// <summary>
    /// Name is put on the button, Resource is what the override gets: "Alpha" sets "Milk". The
    /// three entries fill rows 3 to 5, right above the reset button on row 6.
    /// </summary>
    private static readonly (string Name, string Resource)[] Orders = [("Burger", "Burger"), ("Alpha", "Milk"), ("Beta", "Oil")];

    /// <summary>
    /// Unknown is left out, as it is no real collectible; the rest keep their visual order.
    /// </summary>
    private readonly CollectibleType[] _collectibleTypes =
        [.. BaseEnumFactory<CollectibleType>.GetValues().Where(static type => type != CollectibleType.Unknown)
            .OrderBy(CollectibleTypeHelper.GetCollectibleVisualOrder)];

    /// <summary>
    /// A type without an entry shows its current amount.
    /// </summary>
    private readonly Dictionary<CollectibleType, string> _collectibleToRawAmount = [];
    private string _metaGameplaySpeed = "";

    public override string Name => "Meta";

    private CollectiblesController Collectibles => GameState.CollectiblesController;

    public override void Draw()
    {
        // The assignment inside the call also puts "0" into the speed field, so the field agrees
        // with the pause.
        if (ScopedWideButton("Pause", 0, 0)) CheatHelper.SetMetaGameplaySpeed(float.Parse(_metaGameplaySpeed = "0"));
        if (ScopedGridInputFieldSingleLine(ref _metaGameplaySpeed, "set speed\nmultiplier", 0, 1, DefaultWideControlSize)) SetSpeed();
        if (ScopedWideButton("Restore unlocked", 0, 2)) GameState.MetaController.CheatSkipRestorationObjectUnlocks();
        for (int i = 0; i < Orders.Length; i++)
            if (ScopedWideButton("Set order " + Orders[i].Name, 0, i + 3)) MetaController.MetaCheatHouseQuestOverride = Orders[i].Resource;
        if (ScopedWideButton("Reset order override", 0, 6)) MetaController.MetaCheatHouseQuestOverride = "";
        // Does nothing in a scene without MetaCommonComponents.
        if (ScopedWideButton("Show random dialog", 0, 7)) Scenes.Find<MetaCommonComponents>()?.MetaDialogManager.ForceShowRandomDialog();

        if (ScopedWideButton("Nullify all collectibles", 6, 0)) SetAll(static _ => 0);
        if (ScopedWideButton("Add 10 collectibles", 6, 1)) SetAll(static amount => amount + 10);
        for (int i = 0; i < _collectibleTypes.Length; i++) DrawCollectible(_collectibleTypes[i], i + 2);
    }

    private void DrawCollectible(CollectibleType type, int row)
    {
        string text = _collectibleToRawAmount.GetValueOrDefault(type) ?? Collectibles.GetCollectibleAmount(type).ToString();
        if (ScopedWideNumberField(ref text, "set " + type.ConvertToString(), 6, row, out int amount)) Collectibles.CheatSetCollectibleAmount(type, amount);
        // Stored on every draw, because the field needs its half-typed text back next time. From
        // then on the text is not read from the controller until SetAll clears it.
        _collectibleToRawAmount[type] = text;
    }

    private void SetAll(Func<int, int> change)
    {
        foreach (CollectibleType type in _collectibleTypes) Collectibles.CheatSetCollectibleAmount(type, change(Collectibles.GetCollectibleAmount(type)));
        // Without this the fields would go on showing the amounts from before the change.
        _collectibleToRawAmount.Clear();
    }

    private void SetSpeed()
    {
        if (!_metaGameplaySpeed.TrySafeParseToFloat(out float speed)) return;
        // Zero is allowed and pauses. Negative numbers, infinity and NaN, which fails the first
        // comparison, are logged and not applied; text that is no number was dropped above without
        // a log.
        if (speed >= 0 && float.IsFinite(speed)) CheatHelper.SetMetaGameplaySpeed(speed);
        else Log.TraceErrorFormat(FarmLogTag.Utils, "Unsupported speed multiplier: '{0}'", _metaGameplaySpeed);
    }
}
