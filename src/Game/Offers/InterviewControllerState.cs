namespace Tillory.Core.Controller.State;

/// <summary>The interviews that the player has given or refused.</summary>
public sealed class InterviewControllerState : XmlNodeSerializable<InterviewControllerState>
{
    [Saved("passed_interviews", Item = "id")] private List<string> Passed { get; set; } = [];

    public bool IsInterviewPassed(string id) => Passed.Contains(id);

    public void PassInterview(string id)
    {
        if (!IsInterviewPassed(id)) Passed.Add(id);
    }
}
