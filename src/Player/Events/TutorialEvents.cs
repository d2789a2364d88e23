namespace Tillory.Events;

/// <summary>Now would be the time for this lesson. It begins at once, if it can begin at all.</summary>
public readonly record struct TutorialWanted(string TutorialName);

/// <summary>The player gives up what the running lesson is about. It ends, if it may be skipped.</summary>
public readonly record struct TutorialGivenUp;

public readonly record struct TutorialStarted(string TutorialName);

public readonly record struct TutorialStepChanged;

/// <param name="ForceSkip">It was broken off.</param>
public readonly record struct TutorialFinished(string TutorialName, bool ForceSkip);

/// <summary>The tutorials of this scene are known now.</summary>
public readonly record struct TutorialCacheUpdated;

/// <summary>Now would be the time for the next level's story.</summary>
public readonly record struct StoryWanted;

/// <summary>Somebody begins to speak.</summary>
public readonly record struct DialogStarted(string DialogId);

/// <summary>Nobody speaks any more, and the scene is seen again.</summary>
public readonly record struct DialogFinished;
