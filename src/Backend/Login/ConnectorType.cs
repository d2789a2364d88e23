namespace QN.Backend;

/// <summary>Through what a login was made.</summary>
public enum ConnectorType
{
    None,
    Anonymous,
    Facebook,
    Rave,
    Apple,
    Google,
    Steam,
    Universal,
}
