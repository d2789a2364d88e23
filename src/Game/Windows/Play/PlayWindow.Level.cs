namespace Tillory.Behaviour.Gameplay.Windows;

// What the window tells of the level.
public sealed partial class PlayWindow
{
    private const string ReplayTextId = "Common.PlayWindow.OnceMore_";

    /// <summary>Light enough to be read within the dark edge of the letters.</summary>
    private const string MissedColor = "#FF9080";

    public required Image HeaderImage { get; init; }

    /// <summary>The title for normal, hard and superhard levels, each in the colours of its ribbon.</summary>
    public required List<LocaleTextDynamic> LevelTexts { get; init; }

    public required Node HardLevelStickerRoot { get; init; }
    public required Node SuperHardLevelStickerRoot { get; init; }
    public required Node HaveNextLevelRoot { get; init; }

    /// <summary>Shown when the player has won everything.</summary>
    public required Node NoNextLevelRoot { get; init; }

    public required PlayWindowInfoIcon LevelTargetIcon { get; init; }

    /// <summary>The target, and before it what was reached in a lost level.</summary>
    public required Label LevelTargetCountText { get; init; }

    public required PlayWindowInfoIcon LevelTypeIcon { get; init; }

    /// <summary>How many customers came to a lost level.</summary>
    public required Label LevelTypeLoseCountText { get; init; }

    public required PlayWindowInfoIcon LevelLimitIcon { get; init; }

    /// <summary>This limit has ended the lost level.</summary>
    public required Node LevelLimitLoseRoot { get; init; }

    public required Node RewardPlankRoot { get; init; }
    public required Node SunRoot { get; init; }
    public required Node RewardSoftNormalRoot { get; init; }
    public required Node RewardSoftPlusRoot { get; init; }

    /// <summary>What a hard or superhard level brings on top.</summary>
    public required Node RewardSoftHardRoot { get; init; }

    public required Label RewardSoftHardText { get; init; }

    /// <summary>Shown after a lost level.</summary>
    public required Node ReplayArtRoot { get; init; }

    /// <summary>The tune of the loss.</summary>
    public required SoundClip ReplayMusic { get; init; }

    /// <summary>Cheers up whoever has lost, each time in other words.</summary>
    public required LocaleTextDynamic ReplayText { get; init; }

    public required FigureGraphic ReplayArtFarmer { get; init; }

    /// <summary>What the farmer wishes for.</summary>
    public required Node ReplayArtBubbleRoot { get; init; }

    public required Image ReplayArtBubbleIcon { get; init; }
    public required Sprite ShopSprite { get; init; }

    /// <summary>Says that better machines would help in a hard level.</summary>
    public required WindowTooltip Tooltip { get; init; }

    public float TooltipShowDuration { get; init; } = 5;

    private SharedSpriteSetup Sprites => _state.SpriteSetupController.SharedSpriteSetup!;

    private void ShowLevel(LevelInfo? level, bool isPlayable, LostLevel? lost)
    {
        LevelDifficultyGrade grade = isPlayable && NextLevelId.IsRegular && level != null ? level.DifficultyGrade : LevelDifficultyGrade.Normal;
        HaveNextLevelRoot.Active = isPlayable;
        NoNextLevelRoot.Active = !isPlayable;
        ShowGrade(grade);
        SetTitle(LevelTexts[(int)grade], isPlayable);
        ShowReplayArt(lost != null);
        if (!isPlayable || level == null) return;
        ShowGoals(level, lost);
        ShowReward(level, grade, lost != null);
        if (grade == LevelDifficultyGrade.Normal || !_state.UpgradesController.HasRecommendedUpgrades(NextLevelId)) return;
        Tooltip.Show(TooltipShowDuration);
        Listen<TutorialStarted>(_ => Tooltip.Hide());
    }

    private void ClearLevel()
    {
        ReplayArtRoot.Active = false;
        LevelTargetIcon.Deinit();
        LevelTypeIcon.Deinit();
        LevelLimitIcon.Deinit();
        Tooltip.Hide();
    }

    private void ShowGrade(LevelDifficultyGrade grade)
    {
        HeaderImage.Sprite = Sprites.GetLevelHeaderSprite(grade);
        HardLevelStickerRoot.Active = grade == LevelDifficultyGrade.Hard;
        SuperHardLevelStickerRoot.Active = grade == LevelDifficultyGrade.Superhard;
        TryInitCloseButton(grade != LevelDifficultyGrade.Normal);
    }

    private void SetTitle(LocaleTextDynamic title, bool isPlayable)
    {
        foreach (LocaleTextDynamic text in LevelTexts) text.Node.Active = text == title;
        if (!isPlayable) title.SetText("Common.PlayWindow.AllLevelsCompletedTitle");
        else if (NextLevelId.IsStrikeEvent) title.SetTextFormat("Common.PlayWindow.TitleStrikeEvent", NextLevelId.LevelIndex + 1);
        else if (NextLevelId.IsEndless) title.SetText("Common.PlayWindow.TitleEndless");
        else title.SetTextFormat("Common.PlayWindow.Title", NextLevelId.GlobalIndex + 1);
    }

    private void ShowGoals(LevelInfo level, LostLevel? lost)
    {
        LocaleController locale = _state.LocaleController;
        int target = level.TargetInfo.Count;
        LevelTargetIcon.Init(level.TargetInfo.Type, Sprites, locale);
        LevelTargetCountText.Text = lost switch
        {
            null => $"{target}",
            _ when lost.Progress < target => $"<color={MissedColor}>{lost.Progress}</color>/{target}",
            _ => $"{lost.Progress}/{target}",
        };
        LevelTypeIcon.Init(level.Type, Sprites, locale);
        LevelTypeLoseCountText.Text = lost != null && level.Type == LevelType.Visitors ? $"{lost.Visitors}" : "";
        LevelLimitLoseRoot.Active = lost is { Limit: LevelLimitType.NoBurn or LevelLimitType.NoLoseCustomer or LevelLimitType.NoTrash };
        if (level.Limits.Count > 0) LevelLimitIcon.Init(level.Limits[0], Sprites, locale);
        else LevelLimitIcon.InitDisabled();
    }

    private void ShowReward(LevelInfo level, LevelDifficultyGrade grade, bool isReplay)
    {
        DefsController defs = _state.DefsController;
        bool hasSoft = NextLevelId.IsRegular && (defs.GetFeature(FeatureNames.LevelWinSoftReward) || level.LevelRewardInfo.Soft > 0);
        int extra = grade switch
        {
            LevelDifficultyGrade.Superhard => defs.SuperHardLevelWinSoftReward,
            LevelDifficultyGrade.Hard => defs.HardLevelWinSoftReward,
            _ => 0,
        };
        SunRoot.Active = NextLevelId.IsEndless;
        RewardSoftNormalRoot.Active = hasSoft;
        RewardSoftPlusRoot.Active = hasSoft && extra > 0;
        RewardSoftHardRoot.Active = extra > 0;
        RewardSoftHardText.Text = $"{extra}";
        RewardPlankRoot.Active = !isReplay && (SunRoot.Active || hasSoft || extra > 0);
    }

    private void ShowReplayArt(bool isReplay)
    {
        ReplayArtRoot.Active = isReplay;
        if (!isReplay) return;
        SoundHelper.PlayJingle(ReplayMusic);
        ReplayText.SetText(ReplayTextId + Chance.Looks.Next(_state.LocaleController.CountVariants(ReplayTextId)));
        ReplayArtFarmer.Player.Play("lose1");
        ReplayArtFarmer.Player.Queue("wait", loop: true);
        BoosterType booster = _state.BoostersController.GetRecommendedBoosterAfterLose(NextLevelId);
        bool needsShop = NextLevelId.IsRegular && _state.UpgradesController.IsPaidUpgradesEnabled
            && _state.UpgradesController.HasRecommendedUpgrades(NextLevelId);
        ReplayArtBubbleRoot.Active = needsShop || booster != BoosterType.Unknown;
        if (ReplayArtBubbleRoot.Active) ReplayArtBubbleIcon.Sprite = needsShop ? ShopSprite : Sprites.GetBoosterIconSprite(booster);
    }
}
