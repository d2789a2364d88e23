using System.Security.Cryptography;
using System.Text;

namespace Quarnel.VentrixAdNetwork.Internal;

/// <summary>Digests as ad servers want them: they compare, and must not learn the text. Their choice of digests, not ours.</summary>
internal static class HashUtility
{
    public static string ComputeSHA1(string text) => Convert.ToHexString(SHA1.HashData(Encoding.UTF8.GetBytes(text)));

    public static string ComputeMD5(string text) => Convert.ToHexString(MD5.HashData(Encoding.UTF8.GetBytes(text)));
}
