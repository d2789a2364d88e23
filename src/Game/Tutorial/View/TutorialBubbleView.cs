using System.Numerics;

namespace Tillory.Tutorial;

/// <summary>Somebody who says a short sentence. They stand where they cover nothing that the player is to look at.</summary>
public sealed class TutorialBubbleView : GameComponent
{
    private const float FadeTime = .25f;

    /// <summary>Where somebody stands on the right, unless the step names a place. On the left it is the same, mirrored.</summary>
    private static readonly Vector2 Aside = new(790, -404);

    public required CanvasGroup CanvasGroup { get; init; }

    /// <summary>Who speaks, always in the same frame of mind as the words.</summary>
    public required FigureGraphic StepEmotionAnim { get; init; }

    public required FigureData RevozFigure { get; init; }
    public required FigureData RazorezFigure { get; init; }
    [AnimationName(nameof(RevozFigure))] public required string NormalAnim { get; init; }

    /// <summary>The second speaker's own, while the words are neither happy nor sad.</summary>
    [AnimationName(nameof(RazorezFigure))] public required string RazorezIdleAnim { get; init; }

    /// <summary>Leads to <see cref="IdleHappyAnim"/>.</summary>
    [AnimationName(nameof(RevozFigure))] public required string HappyAnim { get; init; }

    [AnimationName(nameof(RevozFigure))] public required string IdleHappyAnim { get; init; }

    /// <summary>Leads to <see cref="IdleSadAnim"/>.</summary>
    [AnimationName(nameof(RevozFigure))] public required string SadAnim { get; init; }

    [AnimationName(nameof(RevozFigure))] public required string IdleSadAnim { get; init; }
    public required Label StepText { get; init; }
    public required Node TapToContinueRoot { get; init; }

    /// <param name="covered">What must stay in sight, in the space of the page.</param>
    public void Show(string tutorialName, int stepIndex, TutorialStepDesc step, IReadOnlyCollection<Rect> covered)
    {
        Node.Active = true;
        CanvasGroup.Alpha = 0;
        CanvasGroup.FadeTo(1, FadeTime);
        StepText.Text = GameState.Instance.LocaleController.Trans(ChooseText(tutorialName, stepIndex, step));
        ShowSpeaker(step);
        TapToContinueRoot.Active = step.ShowTapToContinue;
        Stand(step, covered);
    }

    /// <summary>Finds a place in the window. To be called again when that has another size.</summary>
    /// <param name="covered">What must stay in sight, in the space of the page.</param>
    public void Stand(TutorialStepDesc step, IReadOnlyCollection<Rect> covered)
    {
        bool isOnRight = step.BubblePos == null ? IsLeftLit(covered) : step.IsBubbleFlipped;
        Node.LocalPosition = new Vector3(ChoosePlace(step.BubblePos ?? (isOnRight ? Aside : Aside with { X = -Aside.X }), step, covered), 0);
        // Mirrored, the speaker stands on the right. What is written is mirrored back.
        float side = isOnRight ? -1 : 1;
        Node.LocalScale = step.BubbleScale with { X = step.BubbleScale.X * side };
        StepText.Node.LocalScale = TapToContinueRoot.LocalScale = new Vector2(side, 1);
    }

    private FigureData GetFigure(TutorialCharacterType speaker) => speaker == TutorialCharacterType.Razorez ? RazorezFigure : RevozFigure;

    private static string ChooseText(string tutorialName, int stepIndex, TutorialStepDesc step)
    {
        if (step.VariableText)
        {
            int count = 0;
            while (GameState.Instance.LocaleController.CanTrans(Variant(count))) count++;
            if (count > 0) return Variant(Chance.Looks.Next(count));
            Log.TraceErrorFormat(FarmLogTag.Tutorial, "TutorialStepView.InitView: no variable texts for tutorial '{0}' step '{1}'", tutorialName, stepIndex);
        }
        return string.Format(null, TutorialController.TutorialStepTextIdTemplate, tutorialName, stepIndex);

        string Variant(int index) => string.Format(null, TutorialController.TutorialStepVariableTextIdTemplate, tutorialName, stepIndex, index);
    }

    private void ShowSpeaker(TutorialStepDesc step)
    {
        StepEmotionAnim.Figure = GetFigure(step.CharacterType);
        FigurePlayer speaker = StepEmotionAnim.Player;
        if (step.EmotionType == TutorialEmotionType.Normal)
        {
            speaker.Play(step.CharacterType == TutorialCharacterType.Razorez ? RazorezIdleAnim : NormalAnim, loop: true);
            return;
        }
        bool isHappy = step.EmotionType == TutorialEmotionType.Happy;
        speaker.Play(isHappy ? HappyAnim : SadAnim);
        speaker.Queue(isHappy ? IdleHappyAnim : IdleSadAnim, loop: true);
    }

    /// <summary>What is lit above somebody's head is in nobody's way.</summary>
    private static bool IsLeftLit(IEnumerable<Rect> lit) => lit.Where(static light => light.Y < 0).Sum(static light => light.Center.X) < 0;

    /// <summary>The first place that covers nothing, or the last. All of it stays in the window.</summary>
    private Vector2 ChoosePlace(Vector2 best, TutorialStepDesc step, IReadOnlyCollection<Rect> covered)
    {
        Vector2 size = Node.Rect!.Size * step.BubbleScale, room = Vector2.Max(Vector2.Zero, (Node.Parent!.Rect!.Size - size) / 2);
        Vector2 place = default;
        foreach (Vector2 wanted in step.FallbackBubblePos.Prepend(best))
        {
            place = Vector2.Clamp(wanted, -room, room);
            Vector2 corner = place - size / 2;
            var bubble = new Rect(corner.X, corner.Y, size.X, size.Y);
            if (!covered.Any(bubble.Overlaps)) break;
        }
        return place;
    }
}
