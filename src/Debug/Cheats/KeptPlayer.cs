namespace Tillory.Cheats;

/// <summary>What a player keeps when the way through the levels begins anew: coins, lives, language, groups in tests and switched features.</summary>
internal sealed class KeptPlayer(GameState state)
{
    private readonly Dictionary<string, bool> _features = new(state.DefsController.FeatureOverrides);
    private readonly Dictionary<string, string> _tests = new(state.ABTestController.ActiveTests);
    private readonly SystemLanguage _language = state.LocaleController.CurrentLocale;
    private readonly int _soft = state.BalanceController.Soft, _lives = state.LivesController.Lives;
    private readonly TimeSpan _unlimitedLives = state.LivesController.UnlimitedLivesLeft;

    /// <summary>Comes first: the groups decide on the configs.</summary>
    public void RestoreTestGroups()
    {
        foreach ((string test, string group) in _tests) state.ABTestController.TryCheatChangeActiveTestGroup(test, group);
    }

    public void Restore(string source)
    {
        foreach ((string name, bool isOn) in _features) state.DefsController.SetFeatureOverride(name, isOn);
        state.BalanceController.CheatSetSoft(_soft);
        state.LocaleController.CurrentLocale = _language;
        state.LivesController.TrySubLives(state.LivesController.Lives);
        state.LivesController.AddLives(_lives, source, ignoreCap: true);
        state.LivesController.AddUnlimitedLives(TimeDelta.FromSpan(_unlimitedLives), source);
    }
}
