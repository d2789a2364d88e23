/*
 * Remembers interviews by id in a list that is saved as a whole and holds each id once as long as
 * it is filled through PassInterview.
 */
using System.Xml;

namespace Tillory.Core.Controller.State;

/// <summary>The interviews that the player has given or refused.</summary>
public sealed class InterviewControllerState : XmlNodeSerializable<InterviewControllerState>
{
    private List<string> _passed = [];

    public bool IsInterviewPassed(string id) => _passed.Contains(id);

    public void PassInterview(string id)
    {
        // Passing the same id twice leaves one entry, so callers need not check first.
        if (!IsInterviewPassed(id)) _passed.Add(id);
    }

    public InterviewControllerState Load(XmlNode node)
    {
        _passed = node.LoadNodeList("passed_interviews", "id");
        return this;
    }

    public void Save(XmlElement element) => element.SaveNodeList("passed_interviews", "id", _passed);
}
