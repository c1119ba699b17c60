/*
 * Casts the slot of a monster's place to its tap button; a slot of another type gives null and
 * drops out of lists.
 */
namespace FiveChairs.Screens;

public static class MonsterSpots
{
    extension(MonsterManager.Place place)
    {
        /// <summary>What the player presses to mean its monster.</summary>
        public SimpleButton? Button => place.MonsterSlot as SimpleButton;
    }

    extension(IEnumerable<MonsterManager.Place> places)
    {
        public IEnumerable<SimpleButton> Buttons => places.Select(static place => place.Button).OfType<SimpleButton>();
    }
}
