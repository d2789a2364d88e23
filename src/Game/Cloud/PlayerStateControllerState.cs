namespace Tillory.Core.Controller.State;

/// <summary>What this game knows of its copy in the cloud.</summary>
public sealed class PlayerStateControllerState : XmlNodeSerializable<PlayerStateControllerState>
{
    /// <summary>Enough for a machine that was left alone for some weeks.</summary>
    private const int MaxExchanges = 400;

    /// <summary>The version last exchanged; -1 for none.</summary>
    [Saved("last_updated_version")] public int LastUpdatedVersion { get; set; } = -1;

    /// <summary>
    /// The <see cref="FarmGlance.Mark"/> of the farm at each of the last exchanges, the newest first, with spaces between them. Behind the newest, which may be
    /// missing, also those of farms that were sent, and to which no answer came.
    /// </summary>
    [Saved("exchanged", SkipDefault = true)] public string Exchanges { get; private set; } = "";

    /// <summary>
    /// The player has preferred this farm to all that the cloud held up to this version. Machines that have exchanged nothing later follow. -1 for never.
    /// </summary>
    [Saved("chosen_at", SkipDefault = true)] public int ChosenAt { get; set; } = -1;

    /// <summary>
    /// The <see cref="FarmGlance.Mark"/> of the farm that the player did not choose then. It may still be on its way to the cloud, or its machine save it once
    /// more before it hears of that.
    /// </summary>
    [Saved("refused", SkipDefault = true)] public string Refused { get; set; } = "";

    /// <summary>The reward for the first login was given.</summary>
    [Saved("login_reward_received")] public bool LoginRewardReceived { get; set; }

    public void AddExchange(string mark) =>
        Exchanges = string.Join(' ', Exchanges.Split(' ', StringSplitOptions.RemoveEmptyEntries).Prepend(mark).Distinct().Take(MaxExchanges));

    /// <summary>To be called before it is sent: the game may end at any moment, and the farm arrive all the same.</summary>
    public void NoteSent(string mark)
    {
        string[] marks = Exchanges.Split(' ');
        if (!marks.Contains(mark)) Exchanges = string.Join(' ', [marks[0], mark, .. marks.Skip(1).Take(MaxExchanges - 2)]);
    }

    /// <summary>Older games have noted none, and are believed.</summary>
    public bool HasExchanged(string mark) => IsLastExchange("") || Exchanges.Split(' ').Contains(mark);

    public bool IsLastExchange(string mark) => Exchanges.Split(' ')[0] == mark;

    /// <summary>The cloud is another player's now. What this farm has grown out of stays true.</summary>
    public void ForgetLastExchange() => Exchanges = $" {Exchanges.Trim()}".TrimEnd();
}
