/*
 * Runs the passes of a frame in a fixed order: shadows, the still picture with those shadows on
 * it, turning patterns, moving things, and last the dimmer with the highlighted things above it.
 * Draw first brings the targets, the camera views, the stillness of the models and the still
 * picture up to date, as all passes read them. Between frames it keeps the shaded picture and two
 * patch maps, so that only parts that changed are shaded or get their depth copied again. Present
 * then copies the result to the window.
 */
using System.Numerics;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Draws the world of the running game into a framebuffer of its own, over which the interface is then drawn.
///
/// Things at rest are one still picture. Over it come the models in motion, then people, signs and particles as sprites
/// in the order of their distance. Highlighted things are drawn once more above the dimmer.
internal sealed class BoardRenderer : IDisposable
{
    private readonly GL _gl;
    private readonly Samples _samples;
    private readonly FineBrush _brush;
    private readonly ShadowMaps _shadows;
    private readonly ModelShadows _modelShadows;
    private readonly ModelPainter _painter;
    private readonly StillPicture _still;
    private readonly MotionPass _motion;
    private readonly FigureSprites _figures;
    private readonly SpriteSheet _sheet;

    /// Apart from the others, as a running crowd fills its sheet.
    private readonly SpriteSheet _solidSheet;
    private readonly Signs _signs;
    private readonly SpriteBatch _batch;
    private readonly Cards _cards;
    private readonly ModelCards _modelCards;
    private readonly SolidCards _solidCards;
    private readonly TurningPatterns _patterns;
    private readonly Beams _beams;
    private readonly ShaderProgram _compose;
    private readonly ShaderProgram _composeStretched;
    private readonly ShaderProgram _plain;
    private readonly uint _emptyVertexArray;
    private readonly Stillness _stillness = new();
    /// <summary>
    /// Scratch list shared by DrawShadows, DrawModels and DrawMoving. Each clears it, fills it and
    /// hands it on for drawing before the next one takes it, so nothing in it outlasts a pass.
    /// </summary>
    private readonly List<Model> _models = [];
    private RenderTarget? _picture;

    /// The still picture with all shadows on it. Only where one has moved does it have to be shaded anew.
    private RenderTarget? _shadedPicture;
    /// <summary>
    /// Empty only until the first Draw, which replaces both patch maps together with the targets.
    /// </summary>
    private Patches _shaded = new(0, 0);

    /// Where the picture's depth is not that of the still picture.
    private Patches _depth = new(0, 0);

    private bool _isWarm;
    private int _frames;

    public BoardRenderer(GL gl, Assets assets)
    {
        gl.ResetForBoard();
        _gl = gl;
        _samples = new Samples(gl);
        _brush = new FineBrush(gl, _samples);
        _shadows = new ShadowMaps(gl);
        _modelShadows = new ModelShadows(gl, _shadows);
        _painter = new ModelPainter(gl, _shadows);
        _still = new StillPicture(gl, _painter, _shadows, _brush);
        _motion = new MotionPass(gl, _painter, _samples);
        _sheet = new SpriteSheet(gl);
        _solidSheet = new SpriteSheet(gl);
        // Figures, model sprites and patterns paint through this one brush into the common sheet,
        // while the solid cards get a brush for their own sheet.
        var brush = new SpriteBrush(_sheet, _brush);
        _figures = new FigureSprites(gl, _sheet, brush, _shadows);
        _signs = new Signs(gl, _sheet, assets);
        _batch = new SpriteBatch(gl);
        _modelCards = new ModelCards(gl, _sheet, _brush, _painter, _shadows);
        _cards = new Cards(_batch, _sheet, _figures, _signs, new ModelSprites(_sheet, brush, _painter));
        _solidCards = new SolidCards(gl, _solidSheet, new SpriteBrush(_solidSheet, _brush), _painter, _shadows);
        _patterns = new TurningPatterns(gl, _sheet, brush, _shadows);
        _beams = new Beams(gl);
        _compose = new ShaderProgram(gl, Shaders.WholeVertex, Shaders.ComposeFragment(stretched: false));
        _composeStretched = new ShaderProgram(gl, Shaders.WholeVertex, Shaders.ComposeFragment(stretched: true));
        _plain = new ShaderProgram(gl, Shaders.WholeVertex, Shaders.PlainFragment);
        _emptyVertexArray = gl.GenVertexArray();
    }

    /// Colour and depth with stencil, as large as the window. It changes with the window's size. Its alpha means nothing.
    public uint Framebuffer => _picture?.Framebuffer ?? 0;

    /// In haste, a new board is finished over the next frames.
    public void Draw(int width, int height, bool isHasty = false)
    {
        _gl.ResetForBoard();
        // New targets hold nothing of the still picture, so both patch maps are made anew with
        // them and the whole area is forgotten. Otherwise the parts believed to be up to date
        // would stay blank.
        if (_picture == null || _picture.Width != width || _picture.Height != height)
        {
            _picture?.Dispose();
            _picture = new RenderTarget(_gl, width, height, depth: true);
            _shadedPicture?.Dispose();
            _shadedPicture = new RenderTarget(_gl, width, height);
            _shaded = new Patches(width, height);
            _shaded.Forget(new PixelBox(0, 0, width, height));
            _depth = new Patches(width, height);
            _depth.Forget(new PixelBox(0, 0, width, height));
        }

        var camera = WorldCamera.Of(CameraRole.Board);
        float size = camera?.Size ?? 10;
        // The still picture is painted for the size at which a zoom will end, not for each size on
        // the way. With a size of 12 settling to 10, settled is the view for 10 and view the one
        // for 12. Once both sizes are equal the two views are the same, and nothing has to be
        // stretched.
        var settled = View.Of(camera, camera?.SettledSize ?? size, width, height).Snapped;
        var view = camera?.SettledSize is { } end && end != size ? View.Of(camera, size, width, height) : settled;

        // Has to come before the still picture and the shadows, which both go by what rests and
        // what moves.
        _stillness.Update(Shown<Model>.All, Time.UnscaledNow);
        _still.Update(settled, _stillness, Time.UnscaledNow, isHasty);
        // The sheets take the scale of the still picture, not that of the current view, so sprites
        // are only scaled during a zoom and not painted again for every frame. The scale is read
        // after the update, which may have changed it.
        _sheet.Begin(_still.View.PixelsPerUnit);
        _solidSheet.Begin(_still.View.PixelsPerUnit);
        _figures.Begin(isHasty, _stillness.IsCalm);
        _solidCards.Begin();

        // The first frame only counts up, so the warming falls into the second and does not delay
        // the first picture. After that _isWarm stops the counting too.
        if (!_isWarm && _frames++ > 0)
            Warm(view);

        // Shadows come first because DrawStill reads their map. DrawStill then covers the whole
        // picture, including the colours that Warm left in it.
        DrawShadows();
        DrawStill(view);
        _patterns.Draw(_picture, view, _stillness.Turning);
        DrawMoving(view, highlighted: false);
        Dim(view);
    }

    /// Copies the finished picture to the window.
    public void Present(int width, int height)
    {
        // A scissor left on would cut the copy down to its box. Before the first Draw there is no
        // picture, and nothing is copied.
        _gl.Disable(EnableCap.ScissorTest);
        _gl.ColorMask(true, true, true, true);
        _picture?.CopyTo(0, width, height);
    }

    public void Dispose()
    {
        _picture?.Dispose();
        _shadedPicture?.Dispose();
        _still.Dispose();
        _figures.Dispose();
        _signs.Dispose();
        _sheet.Dispose();
        _solidSheet.Dispose();
        _batch.Dispose();
        _modelCards.Dispose();
        _solidCards.Dispose();
        _patterns.Dispose();
        _beams.Dispose();
        _painter.Dispose();
        _modelShadows.Dispose();
        _shadows.Dispose();
        _brush.Dispose();
        _samples.Dispose();
        _compose.Dispose();
        _composeStretched.Dispose();
        _plain.Dispose();
        _gl.DeleteVertexArray(_emptyVertexArray);
    }

    /// Without a graphics card shaders take long to get ready when first used. Better now than when the first lid opens.
    private void Warm(View view)
    {
        _isWarm = true;
        var shape = new Shape("Warm-up", static mesh => mesh.Box(0.1f, 0.1f, 0.1f).Hole(0.05f, at: new Vector3(0, 0.1f, 0)));
        // A plain, a patterned and an icy model, as these may need different shaders.
        List<Model> models =
        [
            new(shape, Colour.White),
            new(shape, Colour.White) { Pattern = Pattern.Rainbow },
            new(shape, Colour.White) { Surface = Surface.Ice },
        ];
        var middle = new Vector2(view.Width / 2f, view.Height / 2f);
        // Undoes the projection for the middle of the view at height 0, since a model outside the
        // view would be clipped and run no fragment shader. At 800 pixels of width, an origin of
        // 100 and 50 pixels per unit, X is (400 - 100) / 50 = 6. Depth is also divided by the
        // sine, by which the slanted view shortens the ground.
        foreach (var model in models)
            model.Position = new Vector3((middle.X - view.Origin.X) / view.PixelsPerUnit, 0, (middle.Y - view.Origin.Y) / view.PixelsPerUnit / WorldCamera.Sin);

        _motion.Draw(_picture!, view, models, _depth);
    }

    private void DrawShadows()
    {
        _shadows.Boards = _stillness.Resting.FindAll(static model => model.HidesGround).ConvertAll(WorldBox.Of);
        _shadows.GroundHeight = _still.GroundHeight;
        _modelShadows.Begin();
        _models.Clear();
        foreach (var model in _stillness.Moving)
        {
            // A model goes one of two ways: either _modelShadows takes it, or its shadow is
            // painted from the model itself by PaintMoving.
            if (!_modelShadows.TryAdd(model))
                _models.Add(model);
        }

        _shadows.PaintMoving(_painter, _models);
        _modelShadows.Draw();
        // These go into the same batch that later takes the cards of the board, so they have to be
        // drawn before DrawMoving adds to it.
        foreach (var figure in Shown<Figure>.All)
            _cards.AddShadow(figure, _shadows);

        _batch.DrawShadows(_shadows, _figures.ShadowSheet);
    }

    private void DrawStill(View view)
    {
        var painted = _still.View;
        var picture = _still.Picture!;
        // A pixel p of the view lies at p * scale + corner in the still picture. With 40 pixels
        // per unit painted, 50 in the view and both origins at 400, scale is 0.8 and corner 400 -
        // 320 = 80: pixel 400 stays at 400, and 500 is read from 480.
        float scale = painted.PixelsPerUnit / view.PixelsPerUnit;
        var corner = painted.Origin - view.Origin * scale;
        // During a zoom every pixel comes from a different place than before, so the whole view
        // counts as changed. Otherwise only the parts that the still picture has painted anew do.
        bool isStretched = view != painted;
        List<PixelBox> changed = isStretched ? [new PixelBox(0, 0, view.Width, view.Height)] : _still.Changed;
        changed.ForEach(_depth.Forget);
        changed.ForEach(_shaded.Forget);
        CopyDepth(scale, corner);

        // Stretched, it is of no use to the next picture.
        if (isStretched)
            changed.ForEach(_depth.Forget);

        var toPicture = new Vector4(scale, scale, corner.X, corner.Y) / new Vector4(picture.Width, picture.Height, picture.Width, picture.Height);
        // The depth was copied just before, and the pass over the whole view must not overwrite
        // it. A stretched picture goes straight to the target, as it cannot be kept; an
        // unstretched one goes to the shaded picture, which is kept.
        _gl.DepthMask(false);
        (isStretched ? _picture : _shadedPicture)!.Bind();

        // X and Y are the corner of the map in the world, Z and W its extent, so dividing by the
        // latter gives texture coordinates. uDeeper is the shift for ground that lies lower than
        // height 0: the sun's slope moves the shadow there, and the slanted view shows another
        // spot of the ground at the same pixel, which the cosine over the sine makes up for.
        var area = _shadows.Area;
        float ground = _still.GroundHeight;
        (isStretched ? _composeStretched : _compose).Use()
            .Set("uPicture", 0, picture.Texture)
            .Set("uMoving", 1, _shadows.Moving!.Texture)
            .Set("uDeeper", new Vector2(
                -ShadowMaps.SunSlope.X * ground / area.Z,
                -(ShadowMaps.SunSlope.Y + WorldCamera.Cos / WorldCamera.Sin) * ground / area.W))
            .Set("uToPicture", toPicture)
            .Set("uToMap", new Vector4(
                1 / view.PixelsPerUnit / area.Z,
                1 / view.PixelsPerUnit / WorldCamera.Sin / area.W,
                (-view.Origin.X / view.PixelsPerUnit - area.X) / area.Z,
                (-view.Origin.Y / view.PixelsPerUnit / WorldCamera.Sin - area.Y) / area.W));
        foreach (var part in isStretched ? changed : PartsToShade(view))
        {
            _gl.Scissor(part);
            _gl.DrawWhole(_emptyVertexArray);
        }

        // The copy has to reach the whole picture, not only the part shaded last.
        _gl.Disable(EnableCap.ScissorTest);
        if (!isStretched)
            _shadedPicture!.CopyTo(_picture!.Framebuffer, view.Width, view.Height);

        _picture!.Bind();
        _gl.DepthMask(true);
    }

    /// On the board, and farther down on the ground around it, where that is seen.
    private List<PixelBox> PartsToShade(View view)
    {
        // Boards are taken as smaller by this much on each side, since the ground may be seen past
        // a round corner. At 50 pixels per unit that is 10 pixels.
        const float RoundCorner = 0.2f;
        var area = _shadows.Area;
        var boards = _stillness.Resting.FindAll(static model => model.HidesGround)
            .ConvertAll(model => view.BoxOf(WorldBox.Of(model)).Grown(-(int)(RoundCorner * view.PixelsPerUnit)));
        foreach (var (shadow, look) in _shadows.InMotion)
        {
            // A shadow can fall on the board and on the lower ground at two different places of
            // the screen. The second is left out only if a single board covers it whole.
            _shaded.Mark(PlaceOf(shadow, height: 0), look);
            var onGround = PlaceOf(shadow, _still.GroundHeight);
            if (!boards.Exists(board => board.Contains(onGround)))
                _shaded.Mark(onGround, look);
        }

        return _shaded.Take();

        PixelBox PlaceOf(PixelBox shadow, float height)
        {
            Vector3 low = OnScreen(shadow.Left, shadow.Bottom, height), high = OnScreen(shadow.Right, shadow.Top, height);
            return PixelBox.Around(low.X, low.Y, high.X, high.Y);
        }

        // From a pixel of the shadow map to the screen. The map holds shadows as they fall at
        // height 0; at any other height they slide along the sun's slope, so at -1 by one slope
        // backwards. This must agree with uToMap and uDeeper, or the wrong parts are shaded.
        Vector3 OnScreen(int x, int y, float height) => view.Project(new Vector3(
            area.X + x / (float)ShadowMaps.PixelsPerUnit + ShadowMaps.SunSlope.X * height,
            height,
            area.Y + y / (float)ShadowMaps.PixelsPerUnit + ShadowMaps.SunSlope.Y * height));
    }

    /// Moving models leave their depth behind, and while the camera zooms the still depth is stretched like the picture.
    private void CopyDepth(float scale, Vector2 corner)
    {
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, _still.Picture!.Framebuffer);
        _gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, _picture!.Framebuffer);
        foreach (var part in _depth.Take())
        {
            // Clipped to the picture first, then carried over to the still picture by scale and
            // corner, so source and target may differ in size. OpenGL allows only nearest
            // filtering for depth and stencil.
            var place = part.Within(_picture.Width, _picture.Height);
            var near = corner + new Vector2(place.Left, place.Bottom) * scale;
            var far = corner + new Vector2(place.Right, place.Top) * scale;
            _gl.BlitFramebuffer(
                (int)MathF.Round(near.X), (int)MathF.Round(near.Y), (int)MathF.Round(far.X), (int)MathF.Round(far.Y),
                place.Left, place.Bottom, place.Right, place.Top,
                ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit, BlitFramebufferFilter.Nearest);
        }
    }

    private void DrawMoving(View view, bool highlighted)
    {
        // Above the dimmer resting models count as well, because the still picture that shows them
        // has just been darkened.
        DrawModels(highlighted ? Shown<Model>.All : _stillness.Moving, view, highlighted);

        foreach (var figure in Shown<Figure>.All)
        {
            if (!highlighted || figure.IsHighlighted)
                _cards.Add(figure, view);
        }

        foreach (var sign in Shown<WorldSign>.All)
        {
            if (!highlighted || sign.IsHighlighted)
                _cards.Add(sign, view);
        }

        foreach (var burst in Shown<Burst>.All)
        {
            if (!highlighted || burst.IsHighlighted)
                _cards.Add(burst, view);
        }

        foreach (var rope in Shown<Rope>.All)
        {
            if (highlighted && !rope.IsHighlighted)
                continue;

            if (rope.Kind == RopeKind.Cord)
                _cards.AddCord(rope, RopeLine.Of(rope), view);
            else if (rope.Kind == RopeKind.Ray)
                _beams.Add(rope, RopeLine.Of(rope), view);
        }

        // Rays lie under the sprites, beams over them. This draw also empties the list, so that
        // the later one holds beams alone.
        _beams.Draw(_picture!);

        _models.Clear();
        foreach (var model in Shown<Model>.All)
        {
            // TryAdd comes last in the condition because it adds a card when it succeeds. Models
            // it refuses are drawn after all sprites, and so are not sorted among them.
            if (model.CoversFigures && model.Alpha > 0 && (!highlighted || model.IsHighlighted) && !_cards.TryAdd(model, _stillness.HasRested(model), view))
                _models.Add(model);
        }

        _batch.Draw(_picture!, _sheet.Picture, view.PixelsPerUnit);
        foreach (var rope in Shown<Rope>.All)
        {
            if (rope.Kind == RopeKind.Beam && (!highlighted || rope.IsHighlighted))
                _beams.Add(rope, RopeLine.Of(rope), view);
        }

        _beams.Draw(_picture!);
        _motion.Draw(_picture!, view, _models, _depth);
    }

    private void DrawModels(List<Model> models, View view, bool highlighted)
    {
        _models.Clear();
        // Gathered from all the given models before any is skipped, as a rim is known only by the
        // hole it meets.
        var holes = models.FindAll(static model => model.Shape.Mesh.Openings.Count > 0).ConvertAll(WorldBox.Of);
        foreach (var model in models)
        {
            if (model.CoversFigures || model.Alpha <= 0 || highlighted && !model.IsHighlighted)
                continue;

            // Cards serve only the first pass. Above the dimmer each model goes to _motion, and
            // both card passes below have nothing new to draw.
            if (!highlighted && ModelCards.Suits(model))
                _modelCards.Add(model, view);
            else if (highlighted || !_solidCards.TryAdd(model, view, IsRim(model)))
                _models.Add(model);
        }

        _modelCards.Draw(_picture!, view);
        // First the ground, then the holes in it, then their rims.
        _solidCards.Draw(_picture!, view, _depth, rims: false);
        _motion.Draw(_picture!, view, _models, _depth, above: highlighted);
        _solidCards.Draw(_picture!, view, _depth, rims: true);

        // A rim rises above the hole it touches: with a hole whose top is at 0, a ring up to 0.1
        // is one, but a plate ending at 0 is not. Nor is the hole its own rim.
        bool IsRim(Model model) => holes.Count > 0 && WorldBox.Of(model) is var box
            && holes.Exists(hole => box.Highest.Y > hole.Highest.Y && box.MeetsOnGround(hole));
    }

    private void Dim(View view)
    {
        var dimmer = Shown<Dimmer>.All.LastOrDefault();
        // Also ends here when there is no dimmer. If there are several, only the last one counts.
        if (dimmer is not { Strength: > 0 })
            return;

        _picture!.Bind();
        _gl.Enable(EnableCap.Blend);
        _gl.BlendFunc(BlendingFactor.SrcAlpha, BlendingFactor.OneMinusSrcAlpha);
        _plain.Use().Set("uColour", new Vector4(dimmer.Colour.R, dimmer.Colour.G, dimmer.Colour.B, Math.Min(1, dimmer.Strength)));
        // Only colours are darkened; the depth stays as the first pass left it.
        _gl.DepthMask(false);
        _gl.DrawWhole(_emptyVertexArray);
        _gl.DepthMask(true);
        _gl.Disable(EnableCap.Blend);
        DrawMoving(view, highlighted: true);
    }
}
