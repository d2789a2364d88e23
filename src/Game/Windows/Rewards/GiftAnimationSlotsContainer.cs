/*
 * Hands the gifts of a reward to a fixed set of slots and spreads these over the lines. Init
 * empties everything, places the town item, adds the other gifts in the order of Gift.AllOf, fills
 * the lines and then fits the whole into MaxHeight. ActiveSlots keeps the order in which gifts
 * were added, and _giftSlotIndex points to the next free slot; Deinit resets both.
 */
using System.Numerics;

namespace Tillory.Behaviour.Gameplay.Windows;

/// <summary>Lays a reward out: something for the town in the middle above, everything else below it in one line or two.</summary>
public sealed class GiftAnimationSlotsContainer : GameComponent
{
    private const int LongLine = 5, ShortLine = 4;

    private readonly List<GiftAnimationSlot> _activeSlots = new(LongLine);
    private int _giftSlotIndex;

    public required GiftAnimationSlot CenterItemSlot { get; init; }
    public required LocaleTextDynamic CenterItemName { get; init; }
    public required Node FirstLineTransform { get; init; }
    public required Node SecondLineTransform { get; init; }

    /// <summary>As many as there can be. They are used again for every reward.</summary>
    public required List<GiftAnimationSlot> GiftSlots { get; init; }

    /// <summary>Gifts that need more room than this are shown smaller.</summary>
    public float MaxHeight { get; init; } = float.PositiveInfinity;

    /// <summary>The gifts of this reward in their order.</summary>
    public IReadOnlyList<GiftAnimationSlot> ActiveSlots => _activeSlots;

    public void Init(RewardInfo reward, SpriteSetupController sprites, LocaleController locale)
    {
        // Frees the slots of the last reward, so Init can be called again without a Deinit in
        // between.
        Deinit();
        // Goes before the other gifts, so it is first in ActiveSlots. Only the first town object
        // gets a place.
        if (reward.MetaObjects.Count > 0) AddCenterItem(reward.MetaObjects[0], sprites.MetaTemplatesSetup);
        foreach (Gift gift in Gift.AllOf(reward, sprites))
            Add(gift.Type, gift.Icon, gift.Time.IsZero ? SoftCurrencyUtils.GetPrettyString(gift.Amount) : TimeToPretty(gift.Time, locale), gift.Amount);
        FillLines();
        // Measured after FillLines, which decides whether the second line counts. Lines of 400
        // under a MaxHeight of 300 shrink to .75; what fits keeps its size.
        Node.LocalScale = new Vector2(Math.Min(1, MaxHeight / Node.Children.Where(static line => line.Active).Sum(static line => line.AddRect().Height)));
    }

    public void Deinit()
    {
        CenterItemSlot.Deinit();
        foreach (GiftAnimationSlot slot in GiftSlots) slot.Deinit();
        _activeSlots.Clear();
        _giftSlotIndex = 0;
    }

    /// <summary>Adds something that is not part of the reward.</summary>
    public void AddCustomSlot(Sprite? icon, string text, int amount)
    {
        Add(RewardSlotType.Misc, icon, text, amount);
        // One more gift can change the split: five in one line become four and two.
        FillLines();
    }

    /// <summary>How long something lasts: "30m", "1h 30m", "2d".</summary>
    public static string TimeToPretty(TimeDelta duration, LocaleController locale)
    {
        const string Text = "Common.TimeDelta.PrettyShort";
        int minutes = (int)MathF.Round(duration.Minutes), hours = (int)MathF.Round(duration.Hours);
        // 90 minutes give 1 and 30, so "1h 30m". 1500 minutes are 25 hours, which is past the
        // cases below 24, and give 1 day and 1 hour.
        return (minutes / 60, minutes % 60, hours / 24, hours % 24) switch
        {
            (0, _, _, _) => locale.TransFormat(Text + "Minutes", minutes),
            ( < 24, 0, _, _) => locale.TransFormat(Text + "Hours", minutes / 60),
            ( < 24, _, _, _) => locale.TransFormat(Text + "HoursWithMinutes", minutes / 60, minutes % 60),
            (_, _, _, 0) => locale.TransFormat(Text + "Days", hours / 24),
            _ => locale.TransFormat(Text + "DaysWithHours", hours / 24, hours % 24),
        };
    }

    private void AddCenterItem(RewardMetaObjectInfo item, MetaTemplatesSetup? town)
    {
        Sprite? icon = town?.GetMetaShopIcon(item.MetaObjectType);
        // A single item shows no number.
        CenterItemSlot.Init(RewardSlotType.MetaObject, icon, item.Amount < 2 ? "" : $"{item.Amount}", 1);
        CenterItemName.SetText(string.Format(null, MetaController.ItemTypeTextIdTemplate, item.MetaObjectType));
        _activeSlots.Add(CenterItemSlot);
    }

    private void Add(RewardSlotType type, Sprite? icon, string text, int amount)
    {
        // When the slots run out, the gift is logged and left out of the showing.
        if (GiftSlots.ElementAtOrDefault(_giftSlotIndex++) is not { } slot)
        {
            Log.TraceErrorFormat(FarmLogTag.Behaviour, this, "Not enough GiftSlots ('{0}')", GiftSlots.Count);
            return;
        }
        slot.Init(type, icon, text, amount);
        _activeSlots.Add(slot);
    }

    private void FillLines()
    {
        GiftAnimationSlot[] slots = [.. _activeSlots.Where(slot => slot != CenterItemSlot)];
        // Six to eight gifts are split after the fourth, so 6 become 4 and 2. Nine are split after
        // the fifth, into 5 and 4.
        int first = slots.Length is > LongLine and <= 2 * ShortLine ? ShortLine : LongLine;
        SecondLineTransform.Active = slots.Length > LongLine;
        for (int i = 0; i < slots.Length; i++)
        {
            Node slot = slots[i].Node;
            slot.SetParent(i < first ? FirstLineTransform : SecondLineTransform, keepWorldPlace: false);
            // Moved to the end one by one, so the line follows the order of the gifts even if a
            // slot already stood there.
            slot.SiblingIndex = slot.Parent!.Children.Count - 1;
        }
    }
}
