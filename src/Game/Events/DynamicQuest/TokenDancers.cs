/*
 * Builds a stage on which a theme's people hop while their tokens, which are elements of the page,
 * go with them. BuildStage sets up glow and clouds and attaches this component, whose constructor
 * puts up the people and then a token for each. OnFrame places the tokens anew, over their
 * people's heads or, in a juggled theme, on a ring above the middle person, and now and then lets
 * a random person hop. The stage's positions are turned into screen positions each time, so tokens
 * follow a hop without a tween of their own.
 */
using System.Numerics;
using Scurry.Engine;
using Scurry.Game.Gameplay;
using Scurry.Game.Screens;

namespace Scurry.Game.Events.DynamicQuest;

/// Friends who celebrate what they have collected. The tokens belong to the page, as they are pictures, and keep to
/// the people's heads.
internal sealed class TokenDancers : Component
{
    private const float HopSeconds = 0.5f;
    private const float HopHeight = 0.275f;
    private const float TurnsPerSecond = 0.16f;

    /// From the feet to a token's middle, for a figure of size 1.
    private const float TokenHeight = 318;
    private const float TokenSize = 142;

    private readonly Stage _stage;
    private readonly DQTheme _theme;
    private readonly Toy[] _tokens;
    private readonly Figure[] _people;
    private readonly float _size;
    private float _nextHop = 0.6f;

    private TokenDancers(Stage stage, DQTheme theme, UiElement page, float y, float size)
    {
        (_stage, _theme, _size) = (stage, theme, size);
        // Indexes 0, 1 and 2 become the sides -1, 0 and 1, so the second colour stands in the
        // middle. The fields above must be set first, as PutPerson reads them.
        _people = [.. theme.People.Select((colour, i) => PutPerson(colour, i - 1, y))];
        _tokens = [.. _people.Select((person, i) => new Toy(theme.Token, theme.IsJuggled ? 104 * size : TokenSize * person.LocalScale.X) { Anchor = Anchor.TopLeft, LocalRotation = Turn.Degrees(0, 0, 14 * (i - 1)) })];
        page.Add(_tokens);
    }

    /// The middle one's feet stand so far down the screen.
    public static Stage BuildStage(DQTheme theme, UiElement page, float y, float size)
    {
        var stage = new Stage(pixelsPerUnit: 190, theme.Sky.Far, theme.Sky.Near);
        stage.PutGlow(540, y - 260 * size, Colour.White.WithAlpha(0.5f));
        stage.PutCloud(90, y - 220 * size, 0.5f + 0.2f * size);
        stage.PutCloud(1000, y - 250 * size, 0.5f + 0.2f * size);
        if (!theme.IsJuggled)
            stage.PutCloud(540, y + 80 * size, 1.4f * size);

        stage.Attach(new TokenDancers(stage, theme, page, y, size));
        return stage;
    }

    protected override void OnFrame()
    {
        for (int i = 0; i < _tokens.Length; i++)
        {
            if (_theme.IsJuggled)
                Juggle(i);
            else
                _tokens[i].Position = new Vector3(_stage.OnScreen(_people[i].Position) - new Vector2(0, TokenHeight * _people[i].LocalScale.X), 0);
        }

        _nextHop -= Time.Delta;
        if (_nextHop > 0)
            return;

        var random = GameLoop.Current.Random;
        // The wait is 0.5 to 1.2 seconds, never shorter than HopSeconds.
        _nextHop = 0.5f + 0.7f * random.NextSingle();
        var person = _people[random.Next(_people.Length)];
        Tween.Hop(person, HopHeight * person.LocalScale.X, HopSeconds);
    }

    private Figure PutPerson(ColorType colour, int side, float y)
    {
        // At size 1 people stand at x = 335, 540 and 745. The outer ones have 0.77 of the size,
        // and their feet are 10 higher on the screen.
        float x = 540 + side * 205 * _size, size = side == 0 ? _size : 0.77f * _size;
        float feet = side == 0 ? y : y - 10 * _size;
        if (_theme.IsJuggled)
            _stage.PutIsland(x, feet + 34 * size, 0.3f * size, side == 0 ? LevelDifficulty.Hard : LevelDifficulty.Normal);

        return _stage.PutFigure(colour, _stage.At(x, feet, 0.4f), size, Pose.Jump, leans: true);
    }

    /// Those at the back are smaller.
    private void Juggle(int index)
    {
        // Tokens are spread evenly over the turn, a third apart for three, and a round takes 1 /
        // 0.16 = 6.25 seconds. The sine sets height and size together: at 1 a token is lowest and
        // largest (1.05), at -1 highest and smallest (0.65).
        var (sin, cos) = MathF.SinCos(MathF.Tau * ((float)Time.Now * TurnsPerSecond + (float)index / _tokens.Length));
        _tokens[index].Position = new Vector3(_stage.OnScreen(_people[1].Position) + new Vector2(205 * cos, -334 + 18 * sin) * _size, 0);
        _tokens[index].LocalScale = new Vector3(0.85f + 0.2f * sin);
    }
}
