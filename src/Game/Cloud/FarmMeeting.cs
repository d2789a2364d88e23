namespace Tillory.Core.Controller;

/// <summary>Which of two farms stays.</summary>
public enum FarmVerdict
{
    /// <summary>The one that is played now.</summary>
    Stay,

    /// <summary>The other one.</summary>
    GiveWay,

    /// <summary>The player says so.</summary>
    Ask,
}

/// <summary>One player's farms may have gone on apart, each on a machine of its own. When two of them meet, one stays.</summary>
public static class FarmMeeting
{
    /// <summary>The first line that fits decides.</summary>
    /// <param name="isThereFurther">As <see cref="StateComparator"/> has it.</param>
    public static FarmVerdict Judge(FarmGlance here, FarmGlance there, bool isThereFurther)
    {
        if (there.IsChangedExternally || there.Knows(here)) return FarmVerdict.GiveWay;
        if (here.Knows(there) || !there.IsWorthKeeping) return FarmVerdict.Stay;
        if (!here.IsWorthKeeping) return FarmVerdict.GiveWay;
        if (!here.IsSameFarm(there) || here.IsOnUnknownFarm || there.IsOnUnknownFarm) return FarmVerdict.Ask;
        (FarmGlance stays, FarmGlance goes) = isThereFurther ? (there, here) : (here, there);
        if (stays.Level == goes.Level && (stays.Soft < goes.Soft || stays.Built < goes.Built)) return FarmVerdict.Ask;
        return isThereFurther ? FarmVerdict.GiveWay : FarmVerdict.Stay;
    }
}
