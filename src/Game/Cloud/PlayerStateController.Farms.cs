using System.Xml;
using QN.Utils.Encoding;

namespace Tillory.Core.Controller;

/// <content>
/// Which farm stays when another machine has written to the cloud. Where nothing has happened to one of them since the last exchange, the other one does.
/// Otherwise they are compared, and the better one stays: when they meet, and again when the cloud's is about to take the place, for the player may have
/// won a level since. Of two different farms the player chooses one, and also when the better one is no further, and has fewer coins or less was built there,
/// or when nobody else can tell which one is further.
/// Whichever stays gets what was paid for on the other one alone.
/// </content>
public sealed partial class PlayerStateController : IStateComparator<XmlDocument>
{
    private const string ReplacedKey = "farm_replaced";

    private enum Verdict
    {
        Stay,
        GiveWay,
        Ask,
    }

    /// <summary>Another machine's farm has taken the place of this one, and the player does not know it yet. Until then no other one comes.</summary>
    private static bool IsReplaced
    {
        get => ProjectContextResolver.DeviceStorage.GetBool(ReplacedKey);
        set => ProjectContextResolver.DeviceStorage.SetBool(ReplacedKey, value);
    }

    // The cloud keeps what was paid for until it is here, and what the player has chosen while another farm was on its way there.
    StateCompareResult IStateComparator<XmlDocument>.Compare(XmlDocument remote) =>
        IsInProgress && Judge(remote) == Verdict.Stay && FindPaidOnly(remote, Owner.Describe()).Count == 0
            ? StateCompareResult.Local
            : StateCompareResult.Remote;

    bool IStateComparator<XmlDocument>.IsLastKnown(XmlDocument stored) =>
        IsInProgress && (LastUpdatedVersion == Saved.ChosenAt || Saved.HasExchanged(ReadMark(stored)));

    /// <summary>The farm that another machine's has taken the place of, for the player to take back. Null when there is nothing to tell.</summary>
    public FarmChoice? FindReplacedFarm()
    {
        if (!IsReplaced) return null;
        // The game may have ended before anything gave way.
        if (Owner.ReadSetAside() is not { } kept || FarmGlance.Read(kept) is not { } before || before.HasSame(FarmGlance.Read(Owner.Describe())!))
        {
            IsReplaced = false;
            return null;
        }
        return Meet(kept, isHere =>
        {
            if (isHere) IsReplaced = false;
            else TakeBack(kept);
        });
    }

    private static XmlDocument Parse(string text) => XmlUtils.ParseXml(text);

    private static string ReadMark(XmlDocument farm) => FarmGlance.Read(farm)!.Mark;

    private Verdict Judge(StateUploadResult<string> result)
    {
        try
        {
            return Judge(Parse(result.RemoteState!));
        }
        catch (Exception exception)
        {
            Log.TraceException(exception);
            return Verdict.Stay;
        }
    }

    private Verdict Judge(XmlDocument remote)
    {
        XmlNode? known = remote.SelectSingleNode($"root/{Name}");
        int chosenAt = known?.GetAttrValue("chosen_at", -1) ?? -1;
        if (LastUpdatedVersion >= 0 && chosenAt >= LastUpdatedVersion && chosenAt != Saved.ChosenAt) return Verdict.GiveWay;
        bool isThereBetter = _comparator!.Compare(remote) == StateCompareResult.Remote;
        if (FarmGlance.Read(remote) is not { } there) return Verdict.Stay;
        FarmGlance here = FarmGlance.Read(Owner.Describe())!;
        // Of two choices the later one counts.
        if (chosenAt > Saved.ChosenAt && known?.GetAttrValue("refused", "") == here.Mark) return Verdict.GiveWay;
        if (chosenAt < Saved.ChosenAt && there.Mark == Saved.Refused) return Verdict.Stay;
        bool isBothWorthKeeping = here.IsWorthKeeping && there.IsWorthKeeping;
        if (isBothWorthKeeping && !here.IsSameFarm(there)) return Verdict.Ask;
        if (there.HasGrownFrom(here) || there.IsChangedExternally) return Verdict.GiveWay;
        if (here.HasGrownFrom(there)) return Verdict.Stay;
        if (here.IsWorthKeeping != there.IsWorthKeeping) return there.IsWorthKeeping ? Verdict.GiveWay : Verdict.Stay;
        if (Saved.IsLastExchange(here.Mark)) return Verdict.GiveWay;
        if (isBothWorthKeeping && (here.IsOnUnknownFarm || there.IsOnUnknownFarm || here.Level == there.Level && IsPoorer(remote, isThereBetter)))
            return Verdict.Ask;
        return isThereBetter ? Verdict.GiveWay : Verdict.Stay;
    }

    /// <summary>The farm that would stay has fewer coins than the other one, or less was built of them.</summary>
    private bool IsPoorer(XmlDocument remote, bool isThereBetter)
    {
        FarmChoice farms = Meet(remote, static _ => { });
        (FarmGlance stays, FarmGlance goes) = isThereBetter ? (farms.Other, farms.Here) : (farms.Here, farms.Other);
        return stays.Soft < goes.Soft || stays.Built < goes.Built;
    }

    private void Settle(StateUploadResult<string> result)
    {
        switch (Judge(result))
        {
            case Verdict.Ask:
                Ask(Parse(result.RemoteState!), result.NewVersion);
                break;
            case Verdict.GiveWay:
                XmlDocument remote = Parse(result.RemoteState!), mine = Owner.Describe();
                if (FarmGlance.Read(mine) is { IsWorthKeeping: true } here && FarmGlance.Read(remote) is { } there
                    && !there.HasSame(here) && !there.HasGrownFrom(here))
                {
                    // Kept and noted first: the game may end at any moment, and the player can take the farm back all the same.
                    if (!Owner.SetAside(mine)) return;
                    IsReplaced = true;
                }
                if (TryReplace(remote, result.NewVersion)) OnSaveReplaced.Fire();
                else IsReplaced = false;
                break;
            default:
                TakePurchases(Parse(result.RemoteState!));
                Owner.SaveAndUpload(important: true);
                break;
        }
    }

    private void Ask(XmlDocument remote, int version) => OnFarmsMet.Fire(Meet(remote, isHere =>
    {
        if (!isHere)
        {
            if (TryReplace(remote, version)) OnSaveReplaced.Fire();
            return;
        }
        // The cloud keeps the only copy until there is another one, and then asks again.
        if (!Owner.SetAside(remote)) return;
        TakePurchases(remote);
        // The cloud may have been asked again meanwhile. That is answered too.
        _lastResult = null;
        Prefer(version, ReadMark(remote));
    }));

    /// <summary>Each farm is shown as it will be when it stays.</summary>
    private FarmChoice Meet(XmlDocument other, Action<bool> keep)
    {
        XmlDocument here = Owner.Describe();
        return new FarmChoice(FarmGlance.Read(WithPurchases(here, other))!, FarmGlance.Read(WithPurchases(other, here))!, keep);
    }

    /// <summary>The player takes an older farm, and all machines follow.</summary>
    private void TakeBack(XmlDocument farm)
    {
        int version = LastUpdatedVersion;
        string refused = ReadMark(Owner.Describe());
        if (!TryReplace(farm, version)) return;
        IsReplaced = false;
        Prefer(version, refused);
        OnSaveReplaced.Fire();
    }

    private void Prefer(int version, string refused)
    {
        IsSaved = false;
        Saved.ChosenAt = version;
        Saved.Refused = refused;
        SetLastUpdatedVersion(version, shouldReplace: false);
        UploadSoon();
    }

    private bool TryReplace(XmlDocument farm, int version)
    {
        XmlDocument here = Owner.Describe();
        bool isMore = FindPaidOnly(here, farm).Count > 0;
        if (isMore) UploadSoon();
        string text = WithPurchases(farm, here).OuterXml;
        UnloadConfigs();
        // Otherwise the next upload meets the same question again.
        if (!Owner.ReplaceSave(Configs.Current.EnableEncryptState ? EncodingUtils.StringToBase64(text) : text)) return false;
        Saved.AddExchange(ReadMark(farm));
        Saved.AddExchange(ReadMark(Owner.Describe()));
        SetLastUpdatedVersion(version, shouldReplace: true);
        // Nothing to tell: another open machine would have to follow, and then this one again.
        LastSuccessfulUpdateTime = Time.Calendar.GetLocalNow().DateTime;
        IsSaved = !isMore;
        return true;
    }
}
