namespace Tillory.Starter;

/// <summary>Does to the scene what the cloud's answer asks for.</summary>
public static class CloudAnswers
{
    public static void Watch(PlayerStateController save)
    {
        save.OnSaveFromFuture.Subscribe(save, AskForUpdate);
        save.OnFarmsMet.Subscribe(save, static choice =>
            FarmContext.Instance.WindowManager.ShowWindowNoWait<FarmChoiceWindow>(window => window.Ask(choice)));
        save.OnSaveReplaced.Subscribe(save, BeginAnew);
    }

    private static void AskForUpdate()
    {
        string storeLink = GameState.Instance.DefsController.StoreUrl;
        FarmContext.Instance.WindowManager.ShowWindowNoWait<ForceUpdateWindow>(window => window.Init(storeLink, ForceUpdateReason.SaveFromFuture));
    }

    private static void BeginAnew()
    {
        LoadingService loading = FarmContext.Instance.LoadingService;
        // Before the first scene, or on the way to one, there is nothing yet that belongs to the other game but the news of a level.
        if (loading.IsActive || LoadingService.CurSceneType is SceneType.EntryPoint or SceneType.Start) loading.Payload = null;
        else loading.LoadEntryPoint();
    }
}
