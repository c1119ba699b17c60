/*
 * Checks what the game tells about a thing: how its lines are laid out, what would change if it
 * were worn, how the words read in several languages and whether they fit on the page. Most tests
 * start a campaign, dress the selected member through EquipItem and ask ItemComparison, or show
 * the thing on an ItemStatsDisplay or FittingTable and read the labels below it. A comparison is
 * made against what the member wears at that moment, so dressing comes before it. Many expected
 * words and numbers come from the game's own content and change along with it.
 */
namespace FiveChairs.Game.Tests;

public class ItemStatsTests
{
    // s: short, r: short and rather right, L: long. The result tells row and column of each.
    [Theory]
    [InlineData("ss", "0- 1-")]
    [InlineData("sssss", "00 10 01 11 2-")]
    [InlineData("sLLL", "00 1- 2- 3-")]
    [InlineData("rsLL", "00 01 1- 2-")]
    [InlineData("rrsss", "00 10 01 11 2-")] // one of those that like the right gets it
    public void Lines_share_a_row_only_for_want_of_room(string lines, string places)
    {
        // A letter other than L or r sets neither wish, and a dash stands for a place without a
        // column. Two short lines keep a row each, but five go into three rows: two rows with both
        // columns filled and the last line alone in row 2. Long lines cannot share, so "sLLL"
        // needs four rows.
        var result = StatHelper.LayOut([.. lines.Select(static kind => new StatHelper { RequireLongField = kind == 'L', PreferRight = kind == 'r' })]);
        Assert.Equal(places, string.Join(' ', result.Select(static place => $"{place.Row}{(place.Column is { } column ? column : "-")}")));
    }

    [Fact]
    public void In_the_bag_food_tells_what_it_does_for_whoever_would_eat_it()
    {
        using var game = new TestGame().StartWithParty(guests: 0);
        var page = game.Scene.Root.Add(new ItemStatsDisplay(new(262, 112)) { IsForWearing = true });
        var broth = TestGame.Thing("Healing Broth");
        var party = Party.Current.Players.Values;
        // If nobody had such a bonus, a page that ignored who is eating could pass the loop below.
        Assert.Contains(party, static member => member.PassiveExtraPotionEffect > 0);
        foreach (var member in party)
        {
            // ShowItem is not told who would eat, so the member must be selected before the page
            // is filled.
            MasterManager.Instance!.LastSelectedChair = member.SeatIndex;
            page.ShowItem(broth);
            // The description carries markup, so it is stripped and compared with the plain text
            // of the label.
            Assert.Contains(page.Object.AllBelow<Label>(), label => label.PlainText == Markup.Strip(broth.EffectFor(member)));
        }
    }

    [Fact]
    public void Chinese_has_one_comma_for_sentences_and_another_for_lists()
    {
        using var game = new TestGame();
        game.UseContent();
        Texts.Current.Language = Language.Chinese;
        // The ending pins the sentence comma between the ailment and how long it lasts; the next
        // check pins the list comma between two ailments and after the second, and leaves the rest
        // of the description free.
        Assert.EndsWith("眩晕，持续1回合", TestGame.Thing("Glue Egg").EffectDescription);
        Assert.Contains("混乱、虚弱、", TestGame.Thing("Mystery Casserole").EffectDescription);
    }

    [Fact]
    public void A_thing_to_wear_tells_what_changes_against_what_would_come_off()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Star Wand", 1), ("Greatsword", 1), ("Carrot", 1));
        var member = MasterManager.Instance!.SelectedPlayer!; // the campaign has a party
        Assert.Equal("+14 +6 +40% +140", Changes("Star Wand")); // both hands are free
        // What cannot be worn has no comparison at all, which is why the others here are taken
        // with an exclamation mark.
        Assert.Null(ItemComparison.Of(TestGame.Thing("Carrot"), member));

        foreach (var name in (string[])["Practice Wand", "Pot Lid"])
            member.Equipment.EquipItem(TestGame.Thing(name), -1, load: false, fromInventory: false);
        // The same wand now counts against what is worn: 14 falls to 10, 6 is matched and shows as
        // "=", and 140 falls to 120. The 40% stays, as nothing worn gives any of it.
        Assert.Equal("+10 = +40% +120", Changes("Star Wand"));
        var sword = ItemComparison.Of(TestGame.Thing("Greatsword"), member)!; // it can be worn
        // A sword for both hands pushes out the wand and the lid together, so both must be listed.
        Assert.Equal(["Practice Wand", "Pot Lid"], sword.Worn.Select(static item => item.Name));
        // The sign in these changes is the true minus, not a hyphen; with a hyphen typed here the
        // texts would not match.
        Assert.Equal(["SpellDamageBonus −6", "ExtraMp −20", "ResistDamage −4"],
            sword.Lost(TestGame.Thing("Greatsword")).Select(static lost => $"{lost.Attribute.Type} {lost.Change.Text}"));
        Assert.Equal("Practice Wand", member.MainHand?.Name); // nothing has moved

        // Builds the comparison anew at each call, so the same name gives another answer once the
        // member is dressed. The changes come in the order of the item's merged attributes.
        string Changes(string name)
        {
            var item = TestGame.Thing(name);
            var comparison = ItemComparison.Of(item, member)!; // it can be worn
            return string.Join(' ', item.MergedAttributes.Select(attribute => comparison.ChangeOf(attribute).Text));
        }
    }

    [Fact]
    public void Less_mind_means_less_mana_and_every_page_says_so()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Vampire Fork", 1));
        var member = MasterManager.Instance!.SelectedPlayer!; // the campaign has a party
        member.Level = 9;
        var (wand, fork) = (TestGame.Thing("Star Wand_1"), TestGame.Thing("Vampire Fork"));
        foreach (var worn in (Item[])[wand, TestGame.Thing("Pot Lid")])
            member.Equipment.EquipItem(worn, -1, load: false, fromInventory: false);
        // Taken while the wand is still in slot 0. Page and table are filled from it before the
        // fork is really put on, so they have to foretell the loss that is measured afterwards.
        var comparison = ItemComparison.Of(fork, member, slot: 0)!; // it can be worn
        var page = game.Scene.Root.Add(new ItemStatsDisplay(new(262, 112)));
        page.ShowItem(fork, comparison);
        var table = game.Scene.Root.Add(new FittingTable(262, 9, hasDifference: true));
        table.Show(fork, member, comparison);

        var before = member.MaxMP;
        member.Equip(fork, 0);
        var lost = before - member.MaxMP;
        // More mana must go than the wand's own ExtraMp accounts for; otherwise a page that merely
        // subtracted that attribute would pass as well.
        Assert.True(lost > wand.GetIntAttribute(ItemAttributeType.ExtraMp));
        // Both places must name the measured loss in full, with the thousands grouped, and in a
        // label that can be seen.
        foreach (var place in (Component[])[page, table])
            Assert.Contains($"[icon_down]−{lost:#,#}", place.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text));
    }

    [Fact]
    public void What_stays_on_counts_before_and_after()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Carrot", 1));
        var member = MasterManager.Instance!.SelectedPlayer!; // the campaign has a party
        // Copies are worn so that the two marbles are separate things and not one object in two
        // slots.
        foreach (var name in (string[])["Blue Marble", "Blue Marble", "Copper Ring"])
            member.Equipment.EquipItem(TestGame.Thing(name).Copy(), -1, load: false, fromInventory: false);
        var marble = TestGame.Thing("Blue Marble");
        // Slot 2 holds the ring, so only the ring would come off and both marbles would stay.
        var comparison = ItemComparison.Of(marble, member, slot: 2)!; // for the ring
        Assert.Equal("Copper Ring", Assert.Single(comparison.Worn).Name);
        // Two marbles count now and three afterwards: with 5 from each it would be 10 and 15. The
        // totals are floats, so the check below allows them to be off by less than 0.001 together.
        var (now, then) = comparison.TotalsLike(marble.MergedAttributes.Single(), marble);
        var each = marble.MergedAttributes.Single().FloatValue;
        Assert.Equal((2 * each, 3 * each), (now!.FloatValue, then!.FloatValue), (a, b) => Math.Abs(a.Item1 - b.Item1) + Math.Abs(a.Item2 - b.Item2) < 0.001f); // both are of marbles
    }

    [Fact]
    public void Beside_its_number_a_share_is_named_without_a_percent_sign()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Carrot", 1));
        foreach (var language in Language.All)
        {
            // The name comes from the texts of the current language, so one translation that kept
            // the sign is enough to fail.
            Texts.Current.Language = language;
            Assert.DoesNotContain("%", new ItemAttribute { Type = ItemAttributeType.ExtraXP }.NameAlone, StringComparison.Ordinal);
        }
    }

    [Fact]
    public void Several_things_are_counted_as_their_language_does()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Carrot", 1));
        // English puts the plural after the number, Russian puts the number last behind a cross,
        // and Turkish leaves the noun in the singular. The three calls run from left to right,
        // each setting its language before it asks.
        Assert.Equal(("5 Healing Broths", "Порции целебного бульона × 5", "5 Şifalı Et Suyu"), (Counted(Language.English), Counted(Language.Russian), Counted(Language.Turkish)));

        static string Counted(Language language)
        {
            Texts.Current.Language = language;
            // The counted name may hold no-break spaces; they are made plain so that the expected
            // words can be typed normally.
            return TestGame.Thing("Healing Broth").CountedName(5).Replace('\u00A0', ' ');
        }
    }

    [Fact]
    public void However_much_would_change_the_lines_keep_clear_of_each_other()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Carrot", 1));
        var member = MasterManager.Instance!.SelectedPlayer!; // the campaign has a party
        var things = GameLibrary.Instance.Items.Where(static item => item.IsEquippable).OrderByDescending(static item => item.Price).Take(48).ToList();
        var page = game.Scene.Root.Add(new ItemStatsDisplay(new(224, 79))); // as at the merchant's
        foreach (var language in (Language[])[Language.English, Language.German])
        {
            Texts.Current.Language = language;
            // Every sixth of the 48 is put on, at 0, 6 and so on up to 42, and all 48 are then
            // held against it. Nothing is taken off in between, so later comparisons may meet a
            // fuller outfit.
            foreach (var worn in things.Where(static (_, number) => number % 6 == 0))
            {
                member.Equipment.EquipItem(worn.Copy(), -1, load: false, fromInventory: false);
                foreach (var item in things)
                {
                    page.ShowItem(item, ItemComparison.Of(item, member));
                    game.Frame(); // what was shown before is gone
                    // Lines side by side share one height, and Distinct makes one row of them.
                    // Heights 0, 0, 10 and 21 give the rows 0, 10 and 21, with gaps of 10 and 11,
                    // which is enough. A single row has no neighbour and passes.
                    var rows = page.Object.FindNamed("Stats")!.Children.Select(static line => line.Position.Y).Distinct().Order().ToList(); // every page has it
                    Assert.All(rows.Zip(rows.Skip(1)), pair => Assert.True(pair.Second - pair.First >= 10, $"{item.Name} for {worn.Name} in {language.Name}"));
                }
            }
        }
    }

    [Fact]
    public void No_line_about_a_thing_is_cut_off()
    {
        const float Border = 7; // of a page, which a letter may touch
        using var game = new TestGame().StartCampaignWith(0, ("Carrot", 1));
        var member = MasterManager.Instance!.SelectedPlayer!; // the campaign has a party
        // In the large window of the merchant, in that of a member, in the small one and in the workshop.
        var fitting = game.Scene.Root.Add(new FittingTable(166, 4, hasDifference: false));
        // The order counts: the loop below treats the first page differently from the others.
        ItemStatsDisplay[] pages =
        [
            game.Scene.Root.Add(new ItemStatsDisplay(new(156, 81)) { IsBare = true }),
            game.Scene.Root.Add(new ItemStatsDisplay(new(378, 80)) { IsForWearing = true, ButtonRoom = 112 }),
            game.Scene.Root.Add(new ItemStatsDisplay(new(262, 112)) { IsForWearing = true }),
            game.Scene.Root.Add(new ItemStatsDisplay(new(310, 42), isFlat: true)),
        ];
        foreach (var language in (Language[])[Language.English, Language.German])
        {
            Texts.Current.Language = language;
            foreach (var item in GameLibrary.Instance.Items)
            {
                // The comparison is null for what cannot be worn, so the table is tried with that
                // as well.
                fitting.Show(item, member, ItemComparison.Of(item, member));
                foreach (var page in pages)
                    page.ShowItem(page == pages[0] && item.IsEquippable ? null : item); // there the figure beside it shows what would change
                game.Frame(); // what was shown before is gone
                // The campaign has labels of its own in the scene; only those below the table or
                // one of the four pages are judged.
                foreach (var label in game.Scene.Root.AllBelow<Label>(hiddenToo: false).Where(label => !label.Fits && IsPart(label)))
                    Assert.True(label.Fit == TextFit.Shrink && label.PrintedSize.X <= label.Size.X + Border, $"{item.Name} in {language.Name}: {label.Text}");
            }
        }

        bool IsPart(Label label) => label.Object.FindAbove<FittingTable>() == fitting || pages.Contains(label.Object.FindAbove<ItemStatsDisplay>());
    }

    [Fact]
    public void What_is_worn_already_tells_what_it_gives()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Rusty Rapier", 1));
        var member = MasterManager.Instance!.SelectedPlayer!; // the campaign has a party
        var lid = TestGame.Thing("Pot Lid");
        member.Equipment.EquipItem(lid, -1, load: false, fromInventory: false);
        var page = game.Scene.Root.Add(new ItemStatsDisplay(new(156, 120)));
        // Held against itself the lid changes nothing, so a page that showed only differences
        // would have no number to tell. One digit anywhere proves that it gives the lid's own
        // values.
        page.ShowFitting(lid, member, ItemComparison.Of(lid, member)!); // it can be worn
        Assert.Contains(page.Object.AllBelow<Label>(hiddenToo: false), static label => label.Text.Any(char.IsDigit));
    }

    [Fact]
    public void The_page_shows_numbers_signs_and_losses()
    {
        using var game = new TestGame().StartCampaignWith(0, ("Rusty Rapier", 1));
        var member = MasterManager.Instance!.SelectedPlayer!; // the campaign has a party
        foreach (var name in (string[])["Bread Knife", "Pot Lid"])
            member.Equipment.EquipItem(TestGame.Thing(name), -1, load: false, fromInventory: false);
        var page = game.Scene.Root.Add(new ItemStatsDisplay(new(262, 112)));
        var rapier = TestGame.Thing("Rusty Rapier");
        page.ShowItem(rapier, ItemComparison.Of(rapier, member));
        // Read into a list at once, because the page is filled with other things further down.
        var texts = page.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text).ToList();
        Assert.Contains("Rusty Rapier", texts);
        Assert.Contains("[icon_up]+2", texts);
        Assert.Contains("Critical hits", texts);
        Assert.Contains("[icon_down]−3%", texts);
        Assert.Equal(ItemStatsDisplay.NegativeLabelColor, ColourOf("Critical hits"));

        // A burden that comes off is no loss.
        member.Equipment.EquipItem(TestGame.Thing("Chain Pyjamas"), -1, load: false, fromInventory: false);
        page.ShowItem(TestGame.Thing("Itchy Jumper"), ItemComparison.Of(TestGame.Thing("Itchy Jumper"), member));
        Assert.Equal(ItemStatsDisplay.DefaultLabelColor, ColourOf("Mana"));

        page.ShowItem(TestGame.Thing("Toad Stone"));
        Assert.Contains("On the rest, each level: +1 to saving throws against Poison", page.Object.AllBelow<Label>(hiddenToo: false).Select(static label => label.Text));

        // What makes skills cheaper is no burden; the ailment has a name where there is only one.
        page.ShowItem(TestGame.Thing("Brain Candy"));
        // Here the sign is a plain hyphen, unlike the true minus in the losses above.
        Assert.Equal(ItemStatsDisplay.DefaultLabelColor, ColourOf("-40 mana costs"));
        page.ShowItem(TestGame.Thing("Bag of Bees"));
        // The colour does not matter here: ColourOf throws if no visible label has exactly this
        // text, and that is the check.
        ColourOf("Poison: 26 a turn, until a Body saving throw");
        page.ShowItem(TestGame.Thing("Glue Egg"));
        ColourOf("Stun, for 1 turn");
        page.ShowItem(TestGame.Thing("Mystery Casserole"));
        ColourOf("2 of these: Poison 46, Confusion, Weakness, Toothache");

        page.ShowSpecialInfo("item-sword", "Something", "#!# no text");
        // The label must exist and be empty; if it were missing, the null would fail against the
        // empty string.
        Assert.Equal("", page.Object.FindNamed("Text")?.Get<Label>().Text);

        Colour ColourOf(string text) => page.Object.AllBelow<Label>(hiddenToo: false).First(label => label.Text == text).Colour;
    }
}
