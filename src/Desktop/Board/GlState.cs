/*
 * Puts the context shared with the interface into the state that board drawing counts on, so that
 * a pass changes only what it needs and puts it back afterwards.
 */
using Silk.NET.OpenGL;

namespace Scurry.Desktop.Board;

internal static class GlState
{
    /// The interface is drawn through the same context and leaves anything behind.
    public static void ResetForBoard(this GL gl)
    {
        gl.Disable(EnableCap.ScissorTest);
        gl.Disable(EnableCap.StencilTest);
        gl.Disable(EnableCap.CullFace);
        gl.CullFace(TriangleFace.Back);
        gl.FrontFace(FrontFaceDirection.Ccw);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.FramebufferSrgb);
        // Masks hold back clears as well as draws, so a leftover one would keep old pixels.
        gl.ColorMask(true, true, true, true);
        gl.DepthMask(true);
        gl.DepthFunc(DepthFunction.Lequal);
        gl.DepthRange(0, 1);
        gl.StencilMask(0xff);
        gl.BlendEquation(BlendEquationModeEXT.FuncAdd);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 4);
        gl.PixelStore(PixelStoreParameter.UnpackRowLength, 0);
        gl.PixelStore(PixelStoreParameter.UnpackSkipPixels, 0);
        gl.PixelStore(PixelStoreParameter.UnpackSkipRows, 0);
        gl.BindBuffer(BufferTargetARB.PixelUnpackBuffer, 0);
        // A bound sampler would override the filtering and wrapping of the texture on its unit.
        for (uint unit = 0; unit < 4; unit++)
            gl.BindSampler(unit, 0);
    }

    public static void Scissor(this GL gl, PixelBox box)
    {
        gl.Enable(EnableCap.ScissorTest);
        // A box from 5 to 3 gets width 0 and lets nothing through, where GL would refuse -2. The
        // test stays on until the caller ends it.
        gl.Scissor(box.Left, box.Bottom, (uint)Math.Max(0, box.Width), (uint)Math.Max(0, box.Height));
    }

    public static void DrawWhole(this GL gl, uint emptyVertexArray)
    {
        gl.BindVertexArray(emptyVertexArray);
        gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
    }
}
