namespace QN.Utils.Xml;

public sealed class XmlSaveResult : CustomResult
{
    private XmlSaveResult(bool success, Exception? exception) : base(success, exception) { }

    public static XmlSaveResult Saved() => new(true, null);

    public static XmlSaveResult Failed(Exception error) => new(false, error);
}
