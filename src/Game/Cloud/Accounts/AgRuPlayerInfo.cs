namespace Tillory.Core.Controller;

public sealed record AgRuPlayerInfo(string PlayerId, string AuthKey)
{
    public override string ToString() => PlayerId;
}
