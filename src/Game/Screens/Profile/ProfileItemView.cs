using System.Numerics;
using Scurry.Engine;

namespace Scurry.Game.Screens;

/// A face or a frame to choose. The chosen one has a tick; a face stands out in green as well.
public sealed class ProfileItemView : UiElement
{
    private readonly Portrait _portrait;
    private readonly Tick _tick = new(62) { Anchor = Anchor.BottomRight, Offset = new(14, 14) };
    private readonly bool _isAvatar;

    public ProfileItemView(ProfilePicture picture, bool isAvatar, Action choose)
    {
        const float Edge = 158;
        _isAvatar = isAvatar;
        Size = new Vector2(Edge);
        Add(_portrait = new Portrait(picture.Sprite, Edge, choose) { Name = isAvatar ? $"Face {picture.Avatar}" : $"Frame {picture.Frame}", Frame = picture.Style });
        Add(_tick);
    }

    /// The frames are tried on by the face that wears them.
    public string Avatar
    {
        set => _portrait.Avatar = value;
    }

    public void SetSelected(bool isChosen)
    {
        _tick.Active = isChosen;
        if (_isAvatar)
            _portrait.Frame = isChosen ? ButtonStyle.Green : ButtonStyle.Violet;
    }
}
