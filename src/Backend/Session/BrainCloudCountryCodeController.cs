namespace QN.Backend;

/// <summary>The country from which the backend saw the last login come.</summary>
public sealed class BrainCloudCountryCodeController
{
    private string _countryCode = "";

    public BrainCloudCountryCodeController() => EventManager.Subscribe<BrainCloudLoginSuccess>(this, OnLoginSuccess);

    public BrainCloudCountryCodeController(string code) : this() => CountryCode = code;

    /// <summary>Fired with every login, also when the player has stayed at home.</summary>
    public EventBus<string> OnCountryCodeChanged { get; } = new();

    public string CountryCode
    {
        get => _countryCode;
        set
        {
            _countryCode = value;
            OnCountryCodeChanged.Fire(value);
        }
    }

    public bool IsAvailable => CountryCode.Length > 0;

    public bool IsUnavailable => !IsAvailable;

    public void Reset() => EventManager.Unsubscribe<BrainCloudLoginSuccess>(OnLoginSuccess);

    private void OnLoginSuccess(BrainCloudLoginSuccess login) => CountryCode = login.UserInfo.countryCode ?? "";
}
