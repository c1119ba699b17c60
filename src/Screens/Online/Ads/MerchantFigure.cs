using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The travelling merchant in all his hats, and what he says.</summary>
public sealed class MerchantFigure : Component
{
    private const string Picture = "npc_merchant";
    private const float MouthMovesASecond = 6;
    private const float NameHeight = 14;
    private const float NameRoom = 4; // within the balloon
    private const float TailReach = 16; // of the balloon's edge, from its corner

    private const float HatSeconds = 0.45f;
    private const float NextHatSeconds = 0.13f;

    private static readonly Vector2 Margin = new(22, 12);

    // From the lowest to the top one: where each sits, seen from the middle of him, and where it comes to lie.
    private static readonly (Vector2 Place, Vector2 Floor, float Turn)[] Hats =
        [(new(-3, 18), new(-52, -47), 20), (new(-1.5f, 36), new(-82, -45), 160), (new(9.5f, 49.5f), new(-66, -31), -75)];

    private readonly Sprite _picture = new(Picture) { Name = "Figure" };
    private readonly Sprite _balloon = Skin.Frame(Skin.Balloon, 0, 0);
    private readonly Sprite _tail = new("ui-balloon-tail") { Name = "Tail", Pivot = new(0.5f, 1), Depth = 3 };
    private readonly SceneObject _hats = new("Hats");
    private readonly Line _words = new() { MaxLines = 4, Align = TextAlign.Left, Depth = 4 };
    private readonly Sprite _name = Skin.Frame("ui-nametag-friend", 0, NameHeight);
    private readonly Label _caption = new("Merchant_Name") { FontSize = Skin.SmallText, Depth = 6, Position = new(0, 0.5f) };
    private Routine? _talking;
    private string _all = "";

    /// <param name="facesRight">Else he looks to the left.</param>
    public MerchantFigure(float scale, bool facesRight)
    {
        (_picture.Scale, _picture.FlipX) = (new(scale), facesRight);
        (_balloon.Depth, _balloon.Pivot) = (2, new(0.5f, 0));
        _name.Depth = 5;
        _name.Add(_caption.OnPicture());
        Add(_picture).Object.Add(_hats);
        Add(_balloon).Add(_words);
        _balloon.Add(_name);
        Add(_tail);
        BeQuiet();
    }

    /// <summary>He lifts his hats.</summary>
    public void Greet() => _picture.Object.PunchPosition(new(0, 6), 0.35f, realTime: true);

    public void Bow()
    {
        BeQuiet();
        _picture.Object.RotateTo(_picture.FlipX ? -14 : 14, 0.25f, Ease.SineInOut);
        _picture.Object.RotateTo(0, 0.3f, Ease.SineInOut, delay: 0.55f);
        _talking = Run(LoseHats());
    }

    /// <param name="first">What he says at once.</param>
    /// <param name="rest">What <see cref="SayRest"/> adds; it has its room from the start.</param>
    /// <param name="place">The middle of the balloon's lower edge.</param>
    /// <param name="tail">How far from there it points at him.</param>
    /// <param name="room">For the words.</param>
    /// <param name="hasName">His name stands over them.</param>
    public void Say(string first, Vector2 place, Vector2 room, float tail = 0, string rest = "", bool hasName = false)
    {
        _all = rest.Length > 0 ? $"{first}\n{rest}" : first;
        (_words.Text, _words.Size) = (_all, room);
        var printed = Vector2.Min(room, _words.PrintedSize + Vector2.One);
        (_words.Size, _balloon.Size) = (printed, Vector2.Max(new(56, 25), printed + Margin + new Vector2(0, hasName ? NameRoom : 0)));
        _words.Position = new(0, (_balloon.Size.Y / 2) + (hasName ? -NameRoom / 2 : 0.5f));
        (_balloon.Position, _balloon.Active, _tail.Active, _name.Active) = (place, true, true, hasName);
        _name.Size = new(MathF.Ceiling(_caption.PrintedSize.X) + 16, NameHeight);
        _name.Position = new((-_balloon.Size.X / 2) + (_name.Size.X / 2) + 6, _balloon.Size.Y);
        var reach = (_balloon.Size.X / 2) - TailReach;
        _tail.Position = place + new Vector2(Math.Clamp(tail, -reach, reach), 2);
        if (rest.Length > 0)
            _words.Text = $"{first}[00]\n{rest}";
        _balloon.Scale = new(0.8f);
        _balloon.Object.ScaleTo(Vector2.One, 0.16f, Ease.BackOut, realTime: true);
        Talk();
    }

    /// <summary>The point of it, with a finger in the air.</summary>
    public void SayRest()
    {
        _words.Text = _all;
        Talk();
        _talking?.Stop();
        _talking = Run(Point());
    }

    public void BeQuiet()
    {
        _talking?.Stop();
        _picture.Picture = Picture;
        _hats.DestroyAllChildren();
        _balloon.Active = _tail.Active = false;
    }

    public override void Activated()
    {
        if (_balloon.Active)
            Talk();
    }

    private void Talk()
    {
        _talking?.Stop();
        _talking = IsActiveInScene ? Run(MoveMouth(_words.PlainText.Length / 18f)) : null;
    }

    // The top one last.
    private IEnumerator<Wait> LoseHats()
    {
        yield return Wait.Seconds(0.25f);
        _picture.Picture = Picture + "-bare";
        var way = new Vector2(_picture.FlipX ? -1 : 1, 1);
        for (var i = 0; i < Hats.Length; i++)
        {
            var (place, floor, turn) = Hats[i];
            var hat = _hats.Add(new Sprite($"merchant-hat-{i + 1}") { Name = "Hat", Position = place * way, FlipX = _picture.FlipX, Depth = 1 });
            hat.Object.MoveTo(floor * way, HatSeconds, Ease.BounceOut, delay: i * NextHatSeconds);
            hat.Object.RotateTo(turn * way.X, HatSeconds, Ease.CubicOut, delay: i * NextHatSeconds);
        }
    }

    private IEnumerator<Wait> Point()
    {
        _picture.Picture = Picture + "-attack-1";
        yield return Wait.Seconds(0.5f);
        yield return Wait.For(Run(MoveMouth(1)));
    }

    private IEnumerator<Wait> MoveMouth(float seconds)
    {
        for (var i = 0; i < seconds * MouthMovesASecond; i++)
        {
            _picture.Picture = i % 2 == 0 ? Picture + "-talking" : Picture;
            yield return Wait.Seconds(1 / MouthMovesASecond);
        }

        _picture.Picture = Picture;
    }
}
