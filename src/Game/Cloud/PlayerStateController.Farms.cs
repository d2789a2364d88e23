using System.Xml;
using QN.Utils.Encoding;

namespace Tillory.Core.Controller;

/// <content>
/// Which farm stays when another machine has written to the cloud. Where nothing has happened since the last exchange, the cloud's does. Otherwise
/// they are compared, and the better one stays: when they meet, and again when the cloud's is about to take the place, for the player may have won
/// a level since. Of two different farms the player chooses one, and also when the better one lacks something that was paid for.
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

    StateCompareResult IStateComparator<XmlDocument>.Compare(XmlDocument remote) =>
        Judge(remote) == Verdict.Stay ? StateCompareResult.Local : StateCompareResult.Remote;

    /// <summary>The farm that another machine's has taken the place of, for the player to take back. Null when there is nothing to tell.</summary>
    public FarmChoice? FindReplacedFarm()
    {
        if (!IsReplaced) return null;
        if (Owner.ReadSetAside() is not { } kept || FarmGlance.Read(kept) is not { } other)
        {
            IsReplaced = false;
            return null;
        }
        return new FarmChoice(FarmGlance.Read(Owner.Describe())!, other, isHere =>
        {
            IsReplaced = false;
            if (!isHere) Choose(kept, LastUpdatedVersion);
        });
    }

    private static XmlDocument Parse(string text)
    {
        var document = new XmlDocument();
        document.LoadXml(text);
        return document;
    }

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
        int chosenAt = remote.SelectSingleNode($"root/{Name}")?.GetAttrValue("chosen_at", -1) ?? -1;
        if (LastUpdatedVersion >= 0 && chosenAt >= LastUpdatedVersion && chosenAt != Saved.ChosenAt) return Verdict.GiveWay;
        FarmGlance here = FarmGlance.Read(Owner.Describe())!;
        FarmGlance? there = FarmGlance.Read(remote);
        if (here.IsWorthKeeping && there is { IsWorthKeeping: true } && !here.IsSameFarm(there)) return Verdict.Ask;
        if (there != null && here.Mark == Saved.Exchanged || _comparator!.Compare(remote) == StateCompareResult.Remote) return Verdict.GiveWay;
        return there != null && here.Lacks(there) ? Verdict.Ask : Verdict.Stay;
    }

    private void Settle(StateUploadResult<string> result)
    {
        switch (Judge(result))
        {
            case Verdict.Ask:
                Ask(Parse(result.RemoteState!), result.NewVersion);
                break;
            case Verdict.GiveWay:
                FarmGlance? here = FarmGlance.Read(Owner.Describe());
                if (!TryReplace(result.RemoteState!, result.NewVersion)) return;
                IsReplaced = here is { IsWorthKeeping: true } && FarmGlance.Read(Parse(result.RemoteState!)) is { } there && !there.HasSame(here);
                OnSaveReplaced.Fire();
                break;
            default:
                SetLastUpdatedVersion(result.NewVersion, shouldReplace: false);
                Owner.SaveAndUpload(important: true);
                break;
        }
    }

    private void Ask(XmlDocument remote, int version)
    {
        var choice = new FarmChoice(FarmGlance.Read(Owner.Describe())!, FarmGlance.Read(remote)!, isHere =>
        {
            if (!isHere)
            {
                if (TryReplace(remote.OuterXml, version)) OnSaveReplaced.Fire();
                return;
            }
            Owner.SetAside(remote);
            // The cloud may have been asked again meanwhile. That is answered too.
            _lastResult = null;
            Prefer(version);
        });
        OnFarmsMet.Fire(choice);
    }

    /// <summary>The player takes an older farm, and all machines follow.</summary>
    private void Choose(XmlDocument farm, int version)
    {
        if (!TryReplace(farm.OuterXml, version)) return;
        Prefer(version);
        OnSaveReplaced.Fire();
    }

    private void Prefer(int version)
    {
        Saved.ChosenAt = version;
        SetLastUpdatedVersion(version, shouldReplace: false);
        UploadSoon();
    }

    private bool TryReplace(string farm, int version)
    {
        UnloadConfigs();
        // Otherwise the next upload meets the same question again.
        if (!Owner.ReplaceSave(Configs.Current.EnableEncryptState ? EncodingUtils.StringToBase64(farm) : farm)) return false;
        Saved.Exchanged = FarmGlance.Read(Owner.Describe())!.Mark;
        SetLastUpdatedVersion(version, shouldReplace: true);
        return true;
    }
}
