namespace Tillory.Core.Controller;

/// <summary>Players cannot be taken from one group to another as the config asks.</summary>
public sealed class AbTestMigrationException(string message) : Exception(message);

/// <summary>A group does not say which cohorts it takes.</summary>
public sealed class AbTestParseException(string message) : Exception(message);

/// <summary>A group's value cannot be put where the config asks.</summary>
public sealed class AbTestOverrideException(string message) : Exception(message);
