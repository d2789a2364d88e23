namespace Tillory.Core.Controller;

/// <summary>Knows the country the player plays in.</summary>
public sealed class GeoInformationController(ISavedGame owner) : RecordController<GeoInformationControllerState>(owner)
{
    private BrainCloudCountryCodeController? _country;
    private string _testCode = "";

    public override string Name => "geo";

    /// <summary>Fired with the country that counts from now on.</summary>
    public EventBus<string> OnUserCountryCodeChanged { get; } = new();

    /// <summary>Empty until the backend tells it, which it does with every login. Testers may be anywhere.</summary>
    public string UserCountryCode
    {
        get => !Configs.IsProd && _testCode.Length > 0 ? _testCode : Saved.UserCountryCode;
        set
        {
            if (value == Saved.UserCountryCode) return;
            Saved.UserCountryCode = value;
            Owner.Save();
            OnUserCountryCodeChanged.Fire(UserCountryCode);
        }
    }

    public override void Reset()
    {
        base.Reset();
        _testCode = "";
    }

    public override void PostLoad()
    {
        _country ??= new BrainCloudCountryCodeController();
        Listen(_country.OnCountryCodeChanged, code => UserCountryCode = code);
    }

    public void CheatSetUserCountryCode(string code)
    {
        if (Configs.IsProd) return;
        _testCode = code;
        OnUserCountryCodeChanged.Fire(UserCountryCode);
    }

    public void CheatResetUserCountryCode() => CheatSetUserCountryCode("");
}
