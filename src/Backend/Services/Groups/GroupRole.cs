namespace QN.BrainCloudSupport.Group;

/// <summary>The backend's names and numbers.</summary>
public enum GroupRole
{
    OWNER,
    ADMIN,
    MEMBER,
    OTHER,
}
