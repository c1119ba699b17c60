using System.Numerics;

namespace FiveChairs.Screens;

/// <summary>The sign of a quest or of its kind; it wobbles while it is looked at.</summary>
public sealed class QuestSign : Component
{
    private const float WobblesASecond = 3;

    private readonly Sprite _picture;
    private readonly SpriteAnimation _animation;

    public QuestSign(float size)
    {
        _picture = Object.Attach(new Sprite("", new Vector2(size)));
        _animation = Object.Attach(new SpriteAnimation("", WobblesASecond) { RealTime = true });
    }

    public void Show(string sign, bool isMoving)
    {
        _picture.Picture = sign.Length > 0 ? $"{sign}-1" : "";
        _animation.NamePrefix = sign.Length > 0 ? $"{sign}-" : "";
        if (isMoving)
            _animation.Resume();
        else
            _animation.Pause();
    }
}
