/*
 * Carries a migration error as its cause, and says in the message whether the local document was
 * concerned.
 */
namespace Tillory.Core.State.Migrations;

public sealed class MigrationException(bool isLocal, Exception cause) : WrapperException($"Failed to migrate save (local? {isLocal})", cause);
