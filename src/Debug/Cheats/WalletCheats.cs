namespace Tillory.Cheats;

/// <summary>Any purse, any number of lives and boosters.</summary>
public static class WalletCheats
{
    extension(BalanceController balance)
    {
        /// <summary>More than before counts as earned, less is not spent on anything.</summary>
        public void CheatSetSoft(int soft)
        {
            if (soft > balance.Soft) balance.AddSoft(soft - balance.Soft, "cheat");
            else if (soft < balance.Soft) balance.SetSoft(soft);
        }
    }

    extension(UpdateController update)
    {
        /// <summary>The player comes from the time of two currencies, and is paid out.</summary>
        public void CheatConvertCurrency()
        {
            update.Saved.NewCurrencyConversionInfo = new NewCurrencyConversionInfo { OldSoftAmount = 1000, OldHardAmount = 10, NewCurrencyAmount = 100 };
            Scenes.Find<MainMenuStarter>()?.WindowsHelper.TryShowNewCurrencyConversionWindow(update.GetNewCurrencyConversionReward()!).Forget(update);
        }
    }

    extension(LivesController lives)
    {
        public void CheatResetUnlimitedLives()
        {
            if (lives.IsUnlimited) lives.FinishUnlimitedLives();
        }
    }

    extension(BoostersController boosters)
    {
        public void CheatFinishUnlimitedBooster(BoosterType type)
        {
            if (boosters.Saved.TryFinishUnlimitedBooster(type)) boosters.Owner.Save();
        }
    }

    extension(CompensationController compensations)
    {
        public void CheatAddCompensation(RewardInfo reward)
        {
            compensations.Saved.Compensations.Add(reward);
            compensations.Owner.Save();
        }
    }
}
