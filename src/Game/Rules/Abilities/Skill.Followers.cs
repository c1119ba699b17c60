namespace FiveChairs.Game;

public sealed partial class Skill
{
    private Skill? _followersOwner;

    /// <summary>The skills that act for this one, at its level: each owner needs some of its own, or they would change the templates.</summary>
    internal List<Skill> OwnCallbackSkills()
    {
        if (_followersOwner != this)
        {
            CallbackSkills = CallbackSkills.ConvertAll(static skill => skill.Copy());
            _followersOwner = this;
        }

        return CallbackSkills;
    }
}
