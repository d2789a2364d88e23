/*
 * Gives decoration its own record type, with no fields beyond the base.
 */
namespace Tillory.Core.Controller.State;

public sealed class MetaPlacedDecorState : BaseMetaPlacedObjectState, XmlNodeSerializable<MetaPlacedDecorState>;
