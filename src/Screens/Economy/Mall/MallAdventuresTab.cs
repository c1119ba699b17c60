/*
 * Lists the DLCs of the game library as goods and tells, in a popup, where the first quest of a
 * chosen one begins. Goods uses the name of the DLC as the Id, and Use finds the DLC again by it.
 * Nothing is sold here, so Use answers false on every path.
 */
namespace FiveChairs.Screens;

/// <summary>The extra adventures. They belong to everybody; here one learns where they begin.</summary>
public sealed class MallAdventuresTab : MallStall
{
    protected override IEnumerable<MallGood> Goods() =>
        from part in GameLibrary.Instance.DLCs.OrderBy(static part => part.Name, StringComparer.Ordinal)
        let title = Texts.Current.Get($"{part.Name}_Title", "MagazineContent")
        select new MallGood(part.Name, title, Texts.Current.Get($"{part.Name}_Description", "MagazineContent"))
        {
            // MallRow then shows the tick in the price's place, as no price is given here.
            IsOwned = true,
            Picture = PictureOf(part),
            Effect = FirstQuest(part) is { } quest ? Texts.Current.Get("Mall_Adventure_Begins", Texts.DefaultSheet, NameOf(quest.OriginPlaceName)) : "",
        };

    protected override (string Caption, string Look) ButtonFor(MallGood good) => (Texts.Current.Get("VIP_MoreInfo"), ButtonLook.Blue);

    protected override Task<bool> Use(MallGood good)
    {
        // A DLC without a first quest opens no popup.
        if (GameLibrary.Instance.DLCs.Find(part => part.Name == good.Id) is { } part && FirstQuest(part) is { } quest)
        {
            // Only the first prerequisite is named. Without one, the third paragraph is empty and
            // is filtered out before the join, so no blank lines trail the message.
            var before = quest.PreRequisites.Select(GameLibrary.Instance.GetQuest).FirstOrDefault();
            PopupAlert.Show(new()
            {
                Title = good.Name,
                AlertSpriteName = "quest_mainquest-1",
                Message = string.Join("\n\n", new[]
                {
                    good.Text,
                    Texts.Current.Get("new_adventure_info", Texts.DefaultSheet, quest.QuestName, NameOf(quest.OriginPlaceName)),
                    before is null ? "" : Texts.Current.Get("new_adventure_unlock", Texts.DefaultSheet, before.QuestName),
                }.Where(static line => line.Length > 0)),
            });
        }

        return Task.FromResult(false);
    }

    /// <summary>
    /// Select is lazy, so only the first name is looked up.
    /// </summary>
    private static Quest? FirstQuest(DLC part) => part.QuestNames.Select(GameLibrary.Instance.GetQuest).FirstOrDefault();

    private static string NameOf(string place) => Texts.Current.Get(place, "Places");

    private static string PictureOf(DLC part)
    {
        // Asks for null instead of a default place, so that an unknown place gives an empty
        // picture name.
        var place = part.PlaceNames.Select(static name => GameLibrary.Instance.GetPlace(name, returnDefaultIfNull: false)).FirstOrDefault();
        return place is null ? "" : Place.PictureOf(place.BackgroundImage) + "-small";
    }

    [Setup("mall-adventures")]
    private static void Show() => MallScreen.ShowTab(MallTab.Adventures);
}
