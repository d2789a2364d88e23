/*
 * The request methods that EngineWebRequestManager can translate; any other value makes its Send
 * throw.
 */
namespace QN.Web;

public enum HttpMethod
{
    Get = 0,
    Post = 1,
    Put = 2,
}
