/*
 * Decides which classes and races count as open, by putting finished quests and a magazine article
 * into the shared save and reading IsUnlocked from newly built objects.
 */
namespace FiveChairs.Game.Tests;

public sealed class UnlockTests
{
    [Fact]
    public void Quests_unlock_classes_and_the_magazine_only_those_without_quests()
    {
        using var game = new TestGame().StartGame();
        var shared = SaveManager.Instance.SharedSave;
        shared.MagazineContentUnlocked.Add("article");
        shared.AllTimeCompletedQuests.Add("first");
        Assert.True(new CharacterClass().IsUnlocked);
        Assert.True(new CharacterClass { MagazineArticlePreRequisite = "article" }.IsUnlocked);
        // One of two quests is still undone, and the unlocked article does not make up for it.
        Assert.False(new CharacterClass { QuestPreRequisite = ["first", "second"], MagazineArticlePreRequisite = "article" }.IsUnlocked);
        shared.AllTimeCompletedQuests.Add("second");
        Assert.True(new CharacterClass { QuestPreRequisite = ["first", "second"] }.IsUnlocked);
        Assert.False(new CharacterRace { RaceName = "gnome", ExplicitUnlock = true }.IsUnlocked);
    }
}
