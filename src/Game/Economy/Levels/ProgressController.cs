/*
 * Keeps the player's place in the regular and the endless levels as two state objects, which Reset
 * replaces and to which Load and Save hand the XML: the record's own node for the regular one, a
 * child of it for the endless one.
 */
using System.Xml;
using QN.Configs;
using QN.Utils;
using QN.Utils.Xml;
using Tillory.Context;

namespace Tillory.Core.Controller;

/// <summary>How far the player has come through the levels.</summary>
public sealed class ProgressController(GameState owner, IConfigsLoader configs, FarmContext context, FarmController farm) : BaseStateController(owner)
{
    private RegularProgressControllerImplState _regular = new();
    private EndlessProgressControllerImplState _endless = new();

    public override string Name => "progress";

    public EventBus<LevelId> OnNextLevelChanged { get; } = new();

    /// <summary>
    /// Without a next level this gives an empty LevelId, not null.
    /// </summary>
    public LevelId NextRegularLevelId => _regular.NextLevel ?? new LevelId();

    public bool IsLastRegularLevelWon => _regular.IsLastLevelWon;

    public override void Reset() => (_regular, _endless) = (new RegularProgressControllerImplState(), new EndlessProgressControllerImplState());

    public override void Load(XmlNode node)
    {
        _regular.Load(node);
        // Without this child the endless state stays as it was, so old values remain unless Reset
        // ran before.
        if (node.SelectFirstNode("endless") is { } endless) _endless.Load(endless);
    }

    public override void Save(XmlElement elem)
    {
        _regular.Save(elem);
        elem.SaveToNewChild("endless", _endless);
    }
}
