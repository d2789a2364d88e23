using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;

namespace QN.Utils;

/// <summary>Accepts a certificate only when its public key is the expected one: upper-case hexadecimal digits without separators.</summary>
public sealed class CustomCertificateValidator(string publicKey)
{
    public bool ValidateCertificate(byte[] certificate)
    {
        try
        {
            using X509Certificate2 read = X509CertificateLoader.LoadCertificate(certificate);
            return ValidateCertificate(read);
        }
        catch (CryptographicException)
        {
            return false;
        }
    }

    public bool ValidateCertificate(X509Certificate2 certificate) => Convert.ToHexString(certificate.PublicKey.EncodedKeyValue.RawData) == publicKey;
}
