using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>A friend's party behind its table, as many as there are.</summary>
public sealed class FriendTable : Component
{
    private const float HeadHeight = 35;
    private const float HeadDistance = 17.5f;
    private const int HeadDepth = 1;

    private static readonly Vector2 TableSize = new(94, 15);
    private static readonly Vector2 HeadPlace = new(0, 9);

    private readonly float _scale;
    private readonly SceneObject _heads = new("Heads");
    private string _shown = "";

    /// <param name="scale">1 is as wide as a row of the list has room for.</param>
    public FriendTable(float scale = 1)
    {
        _scale = scale;
        Object.Add(_heads);
        Add(new Sprite("friends-table", TableSize * scale) { Name = "Table", Depth = HeadDepth + 1, Position = new(0, -9 * scale) });
    }

    public void Show(IReadOnlyList<SaveData.Character> members)
    {
        // They are looked at again and again, and seldom change.
        var layers = string.Join(' ', members.SelectMany(HeadIcon.Layers));
        if (layers == _shown)
            return;
        _shown = layers;
        _heads.DestroyAllChildren();
        for (var i = 0; i < members.Count; i++)
        {
            var place = HeadPlace + new Vector2(CenteringLayoutGroup.PlaceOf(i, members.Count, HeadDistance), 0);
            var head = _heads.Add(new HeadIcon(HeadHeight * _scale) { Position = place * _scale });
            head.Setup(members[i]);
            WidgetTools.RaiseDepths(head.Object, HeadDepth);
        }
    }
}
