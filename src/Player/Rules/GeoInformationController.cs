namespace Tillory.Core.Controller;

/// <summary>Knows the country the player plays in.</summary>
public sealed class GeoInformationController(ISavedGame owner) : RecordController<GeoInformationControllerState>(owner)
{
    public override string Name => "geo";

    /// <summary>Fired with the country that counts from now on.</summary>
    public EventBus<string> OnUserCountryCodeChanged { get; } = new();

    /// <summary>Empty until the backend tells it, which it does with every login. Testers may be anywhere.</summary>
    public string UserCountryCode
    {
        get => TestCountryCode.Length > 0 ? TestCountryCode : Saved.UserCountryCode;
        set
        {
            if (value == Saved.UserCountryCode) return;
            Saved.UserCountryCode = value;
            Owner.Save();
            OnUserCountryCodeChanged.Fire(UserCountryCode);
        }
    }

    /// <summary>Empty for the player's own.</summary>
    internal string TestCountryCode { get; set; } = "";

    public override void Reset()
    {
        base.Reset();
        TestCountryCode = "";
    }
}
