namespace Tillory.Engine;

public enum Reachability
{
    None = 0,
    Mobile = 1,
    LocalNetwork = 2,
}
