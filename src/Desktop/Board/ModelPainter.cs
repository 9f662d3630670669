/*
 * Sorts models by mesh and by the kind of shader they need, then draws each group with one
 * instanced call. Every public painting method first calls Collect, which replaces the groups of
 * the call before, and then runs its passes over the filled batches. Colour painting goes from
 * opaque bodies to shafts, outlines and see-through models, since each step relies on the depth
 * left by those before. The passes share GL state, the shift and the shade setting, so each puts
 * back what it changed.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Scurry.Engine;
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

/// Draws any number of models with a few calls: all of one shape together.
internal sealed class ModelPainter(GL gl, ShadowMaps shadows) : IDisposable
{
    /// <summary>
    /// The instances of one mesh. Each model is in exactly one of Plain, Fancy and Clear; those
    /// with an outline are also in Outlined and Outlines.
    /// </summary>
    private sealed class Batch(MeshBuffer mesh)
    {
        public MeshBuffer Mesh { get; } = mesh;

        public List<ModelInstance> Plain { get; } = [];

        public List<ModelInstance> Fancy { get; } = [];

        public List<ModelInstance> Clear { get; } = [];

        /// <summary>
        /// Copies of the models themselves, drawn again only to mark where they are seen.
        /// </summary>
        public List<ModelInstance> Outlined { get; } = [];

        public List<ModelInstance> Outlines { get; } = [];

        /// <summary>
        /// The outline lists need no look, because a model in them is in one of these three as
        /// well.
        /// </summary>
        public bool IsEmpty => Plain.Count + Fancy.Count + Clear.Count == 0;

        public void Empty()
        {
            Plain.Clear();
            Fancy.Clear();
            Clear.Clear();
            Outlined.Clear();
            Outlines.Clear();
        }
    }

    /// <summary>
    /// Kept until Dispose, so a mesh is uploaded once however often it comes and goes.
    /// </summary>
    private readonly Dictionary<Mesh, Batch> _batches = [];

    /// Those with something to draw at the moment.
    private readonly List<Batch> _filled = [];

    /// <summary>
    /// Built when first asked for, so a combination that never occurs costs nothing.
    /// </summary>
    private readonly Dictionary<(bool Resting, bool Fancy), ShaderProgram> _programs = [];
    private readonly ShaderProgram _depthOnly = new(gl, Shaders.MeshVertex, Shaders.PlainFragment);
    /// <summary>
    /// Joins plain and fancy instances for DrawShafts; a field so that its memory is used again.
    /// </summary>
    private readonly List<ModelInstance> _all = [];
    private Vector2 _shift;
    private bool _isInShade = true;

    /// Resting models go into the still picture, others straight onto the screen.
    /// Shifts move each model so many pixels away from its place.
    public void Paint(IEnumerable<Model> models, View view, bool resting, List<Vector2>? shifts = null)
    {
        Collect(models, view.PixelsPerUnit, shifts);
        // Turns pixels into clip space, which is 2 wide: in a view of 800 pixels one pixel is
        // 0.0025, and a shift of 10 gives 0.025.
        _shift = shifts == null ? Vector2.Zero : new Vector2(2f / view.Width, 2f / view.Height);
        PaintCollected(view, resting);
        _shift = Vector2.Zero;
    }

    /// Without shadows on it.
    public void PaintAlone(Model model, View view)
    {
        // The brush draws enlarged by Zoom, so the mesh has to be fine enough for that size and
        // not for the view's own.
        Collect([model], FineBrush.Zoom * view.PixelsPerUnit);
        // ProgramFor reads this, so it must be set before painting and put back for the next
        // caller.
        _isInShade = false;
        PaintCollected(view, resting: false);
        _isInShade = true;
    }

    public void PaintDepth(IEnumerable<Model> models, View view)
    {
        Collect(models, view.PixelsPerUnit);
        gl.Enable(EnableCap.DepthTest);
        ShowColours(false);
        // DepthOnly sets the uniforms once, and the two calls after it rely on them still being
        // there.
        DrawBodies(DepthOnly(view), static batch => batch.Plain);
        DrawBodies(_depthOnly, static batch => batch.Fancy);
        DrawBodies(_depthOnly, static batch => batch.Clear);
        // Openings must be cut here too, or the ground's depth would hide what lies in the shafts.
        DrawShafts(view, () => DepthOnly(view), withColours: false);
        ShowColours(true);
    }

    /// Presses the models flat onto the ground, away from the sun.
    public void PaintShadows(IEnumerable<Model> models, Matrix4x4 onMap)
    {
        Collect(models.Where(static model => model.CastsShadow && model.Surface != Surface.Glow), ShadowMaps.PixelsPerUnit);
        gl.Enable(EnableCap.Blend);
        // Where shadows overlap, the stronger value stays instead of the sum, so the order of the
        // models does not matter.
        gl.BlendEquation(BlendEquationModeEXT.Max);
        shadows.Caster.Use().Set("uView", onMap).Set("uFlatten", ShadowMaps.SunSlope).Set("uNearer", 0);
        DrawBodies(shadows.Caster, static batch => batch.Plain);
        DrawBodies(shadows.Caster, static batch => batch.Fancy);
        DrawBodies(shadows.Caster, static batch => batch.Clear);
        gl.BlendEquation(BlendEquationModeEXT.FuncAdd);
        gl.Disable(EnableCap.Blend);
    }

    public void Dispose()
    {
        foreach (var batch in _batches.Values)
            batch.Mesh.Dispose();

        foreach (var program in _programs.Values)
            program.Dispose();

        _depthOnly.Dispose();
    }

    private void PaintCollected(View view, bool resting)
    {
        gl.Enable(EnableCap.DepthTest);
        DrawBodies(ProgramFor(resting, fancy: false, view), static batch => batch.Plain);
        // Asking first avoids building the fancy program while nothing needs it.
        if (_filled.Exists(static batch => batch.Fancy.Count > 0))
            DrawBodies(ProgramFor(resting, fancy: true, view), static batch => batch.Fancy);

        DrawShafts(view, () => ProgramFor(resting, fancy: false, view), withColours: true);
        if (_filled.Exists(static batch => batch.Outlined.Count > 0))
            DrawOutlines(view, resting);

        if (!_filled.Exists(static batch => batch.Clear.Count > 0))
            return;

        // The still picture's alpha is spoken for.
        gl.Enable(EnableCap.Blend);
        // Colours are expected to be multiplied by alpha already: 0.3 at alpha 0.5 over 0.8 gives
        // 0.3 + 0.5 * 0.8 = 0.7. For a resting picture the factors Zero and One leave the alpha
        // underneath as it was.
        gl.BlendFuncSeparate(
            BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha, resting ? BlendingFactor.Zero : BlendingFactor.One,
            resting ? BlendingFactor.One : BlendingFactor.OneMinusSrcAlpha);
        DrawBodies(ProgramFor(resting, fancy: true, view), static batch => batch.Clear);
        gl.Disable(EnableCap.Blend);
    }

    private void Collect(IEnumerable<Model> models, float pixelsPerUnit, List<Vector2>? shifts = null)
    {
        int index = 0;
        // Only batches filled last time can hold anything, so the others need no emptying.
        foreach (var batch in _filled)
            batch.Empty();

        _filled.Clear();
        foreach (var model in models)
        {
            // The size on screen decides how fine a mesh is used, so one shape at two scales can
            // end up in two batches.
            var mesh = model.Shape.MeshFor(pixelsPerUnit * model.Object.ToWorld.M11Length());
            if (!_batches.TryGetValue(mesh, out var batch))
                _batches[mesh] = batch = new Batch(new MeshBuffer(gl, mesh));

            // Has to come before the instance is added: only the first model of a mesh finds the
            // batch empty, so it is listed once.
            if (batch.IsEmpty)
                _filled.Add(batch);

            // Clear is asked first, because such models would pass the fancy test as well and then
            // be drawn without blending.
            var kind = ModelInstance.IsClear(model) ? batch.Clear : ModelInstance.NeedsFancyShader(model) ? batch.Fancy : batch.Plain;
            var instance = ModelInstance.Of(model);
            // Shifts go by position, so there must be one for each model, in the same order.
            var shift = shifts == null ? Vector4.Zero : new Vector4(shifts[index++], 0, 0);
            // Limbs carries the shift here, so models drawn by this class have no pose.
            instance.Limbs = shift;
            kind.Add(instance);
            if (model.Outline <= 0)
                continue;

            batch.Outlined.Add(kind[^1]);
            // The outline needs the same shift, or it would part from its model.
            batch.Outlines.Add(ModelInstance.OutlineOf(model) with { Limbs = shift });
        }
    }

    private ShaderProgram ProgramFor(bool resting, bool fancy, View view)
    {
        if (!_programs.TryGetValue((resting, fancy), out var program))
        {
            program = new ShaderProgram(gl, Shaders.MeshVertex, Shaders.ModelFragment(resting, fancy));
            _programs[(resting, fancy)] = program;
        }

        // Set on each call, since the program is shared by views and shifts that differ.
        program.Use().Set("uView", view.Matrix).Set("uFlatten", Vector4.Zero).Set("uNearer", 0).Set("uShift", _shift);
        return _isInShade ? shadows.GiveTo(program) : shadows.GiveNone(program);
    }

    private void ShowColours(bool show) => gl.ColorMask(show, show, show, show);

    private ShaderProgram DepthOnly(View view) =>
        _depthOnly.Use().Set("uView", view.Matrix).Set("uFlatten", Vector4.Zero).Set("uNearer", 0).Set("uShift", _shift);

    private void DrawBodies(ShaderProgram program, Func<Batch, List<ModelInstance>> instances)
    {
        program.Use();
        // Only bodies are culled; openings and shafts are drawn with both sides.
        gl.Enable(EnableCap.CullFace);
        foreach (var batch in _filled)
        {
            var list = instances(batch);
            if (list.Count == 0)
                continue;

            // Overwrites the instances of the pass before, so each pass has to load its own list
            // again.
            batch.Mesh.Load(CollectionsMarshal.AsSpan(list));
            batch.Mesh.Draw(MeshPart.Body, list.Count);
        }

        gl.Disable(EnableCap.CullFace);
    }

    /// Swollen models in one colour, kept away from where the models themselves are seen.
    private void DrawOutlines(View view, bool resting)
    {
        // A stencil bit of its own, apart from the 1 that DrawShafts uses.
        const int Seen = 2;
        gl.Enable(EnableCap.StencilTest);
        gl.StencilFunc(StencilFunction.Always, Seen, Seen);
        // Marks only pixels that pass the depth test. Lequal lets a body pass at the depth it
        // already has, so hidden parts stay unmarked. Clear models are not drawn yet, and get
        // their depth here.
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
        ShowColours(false);
        DrawBodies(DepthOnly(view), static batch => batch.Outlined);
        ShowColours(true);
        // Lets the swollen shape through only where no outlined model was marked, which leaves a
        // rim.
        gl.StencilFunc(StencilFunction.Notequal, Seen, Seen);
        gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Keep);
        DrawBodies(ProgramFor(resting, fancy: true, view), static batch => batch.Outlines);
        gl.Disable(EnableCap.StencilTest);
    }

    /// Cuts the openings out of everything drawn so far by moving their depth far away, then draws the shafts,
    /// which therefore show through the openings only.
    private void DrawShafts(View view, Func<ShaderProgram> shaftProgram, bool withColours)
    {
        bool any = false;
        foreach (var batch in _filled)
        {
            // Clear models are left out, as they are drawn after the shafts.
            if (!batch.Mesh.Has(MeshPart.Openings) || batch.Plain.Count + batch.Fancy.Count == 0)
                continue;

            _all.Clear();
            _all.AddRange(batch.Plain);
            _all.AddRange(batch.Fancy);
            batch.Mesh.Load(CollectionsMarshal.AsSpan(_all));
            any = true;

            gl.Enable(EnableCap.StencilTest);
            gl.StencilFunc(StencilFunction.Always, 1, 0xff);
            gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Replace);
            // First only mark where openings are seen. Depth must stay as it is until the marks
            // are complete.
            gl.DepthMask(false);
            // The small offset lets an opening win against a surface that it lies flush with.
            DepthOnly(view).Set("uNearer", 0.03f / View.Depth).Set("uColour", new Vector4(0.05f, 0.02f, 0.1f, 0.5f));
            ShowColours(false);
            batch.Mesh.Draw(MeshPart.Openings, _all.Count);

            ShowColours(withColours);
            gl.DepthMask(true);
            gl.StencilFunc(StencilFunction.Equal, 1, 1);
            gl.StencilOp(StencilOp.Keep, StencilOp.Keep, StencilOp.Keep);
            // Writes the farthest depth over whatever is there. The depth test stays enabled,
            // because GL writes no depth without it.
            gl.DepthFunc(DepthFunction.Always);
            gl.DepthRange(1, 1);
            batch.Mesh.Draw(MeshPart.Openings, _all.Count);
            // Put back at once, as the next mesh's openings must be tested against real depth
            // again.
            gl.DepthRange(0, 1);
            gl.DepthFunc(DepthFunction.Lequal);
            gl.Disable(EnableCap.StencilTest);
        }

        if (!any)
            return;

        // Where the ground has not been drawn, as above the dimmer, nothing else would hide them.
        gl.Enable(EnableCap.StencilTest);
        // Called only now, because the openings left another program in use, or this one with its
        // offset. The call binds the right one and sets uNearer back to 0.
        shaftProgram();
        foreach (var batch in _filled)
            batch.Mesh.Draw(MeshPart.Shafts, batch.Plain.Count + batch.Fancy.Count);

        gl.Disable(EnableCap.StencilTest);
        // Marks left behind would count as openings in the next call.
        gl.Clear(ClearBufferMask.StencilBufferBit);
    }
}
