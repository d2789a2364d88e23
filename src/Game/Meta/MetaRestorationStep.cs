namespace Tillory.Common.Meta;

/// <summary>One piece of work on an old building.</summary>
public readonly record struct MetaRestorationStep(string ObjectName, string StepName);
