namespace QN.Bundles.Exceptions;

public sealed class BundlesInfoXmlException(WebResponse response)
    : WrapperException($"Downloading bundles xml error ('{response.Url}'): {response}.");
