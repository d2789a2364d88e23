namespace Tillory.Behaviour.Gameplay;

/// <summary>How many dishes were served in quick succession, and how much time is left for the next.</summary>
public sealed class FarmComboUi : GameComponent, IUpdate
{
    private const float MarkTime = .3f;

    private FarmManager? _farmManager;
    private FarmComboManager _comboManager = null!;

    /// <summary>Empties while the player takes their time.</summary>
    public required Image FillImage { get; init; }

    /// <summary>One for each step.</summary>
    public List<Image> Marks { get; init; } = [];

    public void Init(FarmManager farmManager, FarmComboManager comboManager)
    {
        _farmManager = farmManager;
        _comboManager = comboManager;
        FillImage.FillAmount = 0;
        foreach (Image mark in Marks) mark.Node.Active = false;
        Listen(comboManager.OnCurOrderChanged, Show);
    }

    void IUpdate.Update()
    {
        if (_farmManager is { IsLevelActive: true }) FillImage.FillAmount = _comboManager.ComboProgressNormalized;
    }

    private void Show(int order)
    {
        for (int i = 0; i < Marks.Count; i++)
        {
            Image mark = Marks[i];
            if (mark.Node.Active == i < order) continue;
            mark.FillAmount = i < order ? 0 : 1;
            mark.Node.Active = true;
            Motion fill = Motion.To(mark, () => mark.FillAmount, share => mark.FillAmount = share, i < order ? 1 : 0, MarkTime);
            if (i >= order) fill.OnDone(() => mark.Node.Active = false);
        }
    }
}
