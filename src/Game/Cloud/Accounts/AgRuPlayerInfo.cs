namespace Tillory.Core.Controller;

public sealed record AgRuPlayerInfo(string PlayerId, string AuthKey, string GameSid = "", string AppId = "")
{
    public override string ToString() => PlayerId;
}
