namespace Tillory.Core.Config;

/// <summary>An offer that starts at a certain moment of the game, within certain days, and then runs for a while.</summary>
public sealed class SaleInfo : BaseBundleInfo
{
    [ConfigValue("name")] public string Name { get; private set; } = "";

    /// <summary>The pack of pictures for the sale's window. Without them the sale does not start.</summary>
    [ConfigValue("view_id")] public string ViewId { get; private set; } = "";

    [ConfigValue("enabled")] public bool Enabled { get; private set; }

    /// <summary>From then on the sale may start. The earliest date there is when the config names none.</summary>
    [ConfigValue("start"), Optional] public DateTime StartTime { get; private set; }

    /// <summary>From then on the sale does not start any more. The earliest date there is when the config names none.</summary>
    [ConfigValue("end"), Optional] public DateTime EndTime { get; private set; }

    /// <summary>
    /// The days between <see cref="StartTime"/> and <see cref="EndTime"/> come again and again, so long after one another. Zero when they do not.
    /// </summary>
    [ConfigValue("interval", Format = TimeDeltaFormat.Complex), Optional] public TimeDelta Interval { get; private set; }

    /// <summary>How long the sale runs once it has started.</summary>
    [ConfigValue("duration", Format = TimeDeltaFormat.Complex)] public TimeDelta Duration { get; private set; }

    /// <summary>For so long after its end the sale can still be seen.</summary>
    [ConfigValue("finish_show_period", Format = TimeDeltaFormat.Complex), Optional]
    public TimeDelta FinishShowPeriod { get; private set; } = TimeDelta.FromHours(168);

    [ConfigValue("trigger")] public SaleTriggerType TriggerType { get; private set; }

    /// <summary>Only players of this segment get the sale. Empty for everybody.</summary>
    [ConfigValue("segment"), Optional] public string Segment { get; private set; } = "";

    /// <summary>Names of sales, with commas between them. While one of them runs or has run, this one does not start.</summary>
    [ConfigValue("blocking_sales"), Optional, CustomValue("Text")] public string BlockingSales { get; private set; } = "";

    /// <summary>Has a button of its own in the main menu, in place of a window that opens by itself.</summary>
    [ConfigValue("is_event")] public bool IsEventSale { get; private set; }

    [ConfigValue("placement"), Optional] public SalePlacementType PlacementType { get; private set; }

    /// <summary>A price in coins. 0 when the sale costs real money.</summary>
    [ConfigValue("price_soft"), Optional] public int PriceSoft { get; private set; }

    /// <summary>The sale is over after so many purchases. 0 for no limit.</summary>
    [ConfigValue("purchase_limit"), Optional] public int PurchaseLimit { get; private set; }

    [ConfigValue("discount"), Optional] public int Discount { get; private set; }
    [ConfigValue("discount_type"), Optional] public SaleDiscountType DiscountType { get; private set; }
    [ConfigValue("priority"), Optional, AtLeast(float.NegativeInfinity)] public int Priority { get; private set; }

    public override ProductType Type => ProductType.Sale;

    private void OnAfterParsing()
    {
        if (Interval.IsZero || EndTime != default) return;
        Log.TraceErrorFormat(FarmLogTag.Sales, "Periodic sale '{0}' must have end time", Name);
        Interval = TimeDelta.Zero;
    }
}
