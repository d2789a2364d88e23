using System.Xml;
using QN.Utils.Encoding;

namespace Tillory.Core.Controller;

/// <content>
/// What happens to the farms when another machine has written to the cloud. <see cref="FarmMeeting"/> says which of the two stays. That one remembers the other
/// one, gets what was paid for there alone, and stays wherever they meet again.
/// </content>
public sealed partial class PlayerStateController : IStateComparator<XmlDocument>
{
    private const string ReplacedKey = "farm_replaced";

    /// <summary>Another machine's farm has taken the place of this one, and the player does not know it yet. Until then no other one comes.</summary>
    private static bool IsReplaced
    {
        get => ProjectContextResolver.DeviceStorage.GetBool(ReplacedKey);
        set => ProjectContextResolver.DeviceStorage.SetBool(ReplacedKey, value);
    }

    // A farm that this one has not met yet comes here before it is written over.
    StateCompareResult IStateComparator<XmlDocument>.Compare(XmlDocument remote) =>
        FarmGlance.Read(remote) is not { } there || Describe().Knows(there) && Judge(remote) == FarmVerdict.Stay
            ? StateCompareResult.Local
            : StateCompareResult.Remote;

    bool IStateComparator<XmlDocument>.IsLastKnown(XmlDocument stored) => Describe().Knows(FarmGlance.Read(stored)!);

    /// <summary>The farm that another machine's has taken the place of, for the player to take back. Null when there is nothing to tell.</summary>
    public FarmChoice? FindReplacedFarm()
    {
        if (!IsReplaced) return null;
        // The game may have ended before anything gave way.
        if (Owner.ReadSetAside() is not { } kept || FarmGlance.Read(kept) is not { } before || before.HasSame(Describe()))
        {
            IsReplaced = false;
            return null;
        }
        return Meet(before, isHere =>
        {
            if (isHere) IsReplaced = false;
            else TakeBack(kept);
        });
    }

    private static XmlDocument Parse(string text) => XmlUtils.ParseXml(text);

    /// <summary>Something was done on the farm that goes, and the one that stays has not grown out of it. Then it is set aside.</summary>
    private static bool WouldBeLost(FarmGlance goes, FarmGlance stays) => goes.IsWorthKeeping && !stays.HasGrownFrom(goes);

    private FarmGlance Describe() => FarmGlance.Read(Owner.Describe())!;

    private FarmVerdict Judge(XmlDocument remote)
    {
        FarmChoice farms = Meet(FarmGlance.Read(remote)!, static _ => { });
        return FarmMeeting.Judge(farms.Here, farms.Other, _comparator!.Compare(remote) == StateCompareResult.Remote);
    }

    /// <summary>Each farm is shown as it will be when it stays.</summary>
    private FarmChoice Meet(FarmGlance other, Action<bool> keep)
    {
        FarmGlance here = Describe();
        return new FarmChoice(WithPurchases(here, other), WithPurchases(other, here), keep);
    }

    private void Settle(StateUploadResult<string> result)
    {
        XmlDocument remote = Parse(result.RemoteState!);
        FarmGlance there = FarmGlance.Read(remote)!;
        switch (Judge(remote))
        {
            case FarmVerdict.Ask:
                OnFarmsMet.Fire(Meet(there, isHere =>
                {
                    // Where there is no second copy, the only one stays where it is, and the player is asked again.
                    if (!Owner.SetAside(isHere ? remote : Owner.Describe())) return;
                    if (isHere) Outlive(remote, result.NewVersion);
                    else TryReplace(remote, result.NewVersion);
                }));
                break;
            case FarmVerdict.GiveWay:
                if (WouldBeLost(Describe(), there))
                {
                    // Kept and noted first: the game may end at any moment, and the player can take the farm back all the same.
                    if (!Owner.SetAside(Owner.Describe())) return;
                    IsReplaced = true;
                }
                if (!TryReplace(remote, result.NewVersion)) IsReplaced = false;
                break;
            default:
                Stay(remote, result.NewVersion);
                break;
        }
    }

    /// <summary>The cloud's farm gives way, and nobody has to be asked.</summary>
    private void Stay(XmlDocument remote, int version)
    {
        // The machine that it comes from may be gone. But what the player has not been told of yet must not be written over.
        if (!IsReplaced && WouldBeLost(FarmGlance.Read(remote)!, Describe())) Owner.SetAside(remote);
        Outlive(remote, version);
    }

    /// <summary>The farm that is played now stays, and the cloud hears of it.</summary>
    private void Outlive(XmlDocument other, int version)
    {
        TakePurchases(other);
        Saved.Outlive(Describe(), FarmGlance.Read(other)!);
        SetLastUpdatedVersion(version, shouldReplace: false);
        Owner.SaveAndUpload(important: true);
    }

    /// <summary>The player takes an older farm, and all machines follow.</summary>
    private void TakeBack(XmlDocument farm)
    {
        XmlDocument here = Owner.Describe();
        if (!TryReplace(farm, LastUpdatedVersion)) return;
        // Not before: until then the copy that lies there is the only one.
        Owner.SetAside(here);
        IsReplaced = IsSaved = false;
        UploadSoon();
    }

    private bool TryReplace(XmlDocument farm, int version)
    {
        XmlDocument here = Owner.Describe();
        FarmGlance stays = FarmGlance.Read(farm)!, goes = FarmGlance.Read(here)!;
        string text = WithPurchases(farm, here).OuterXml;
        UnloadConfigs();
        if (!Owner.ReplaceSave(Configs.Current.EnableEncryptState ? EncodingUtils.StringToBase64(text) : text)) return false;
        Saved.AddExchange(stays.Mark);
        if (!stays.HasGrownFrom(goes)) Saved.Outlive(stays, goes);
        SetLastUpdatedVersion(version, shouldReplace: true);
        IsSaved = Describe().Mark == stays.Mark;
        // Else there is nothing to tell: another open machine would have to follow, and then this one again.
        if (!IsSaved) UploadSoon();
        LastSuccessfulUpdateTime = Time.Calendar.GetLocalNow().DateTime;
        OnSaveReplaced.Fire();
        return true;
    }
}
