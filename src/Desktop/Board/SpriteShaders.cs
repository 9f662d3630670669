/*
 * Draws cards cut from the sprite sheet, and beams, as GLSL text held in constants. A vertex stage
 * turns an instance's place, anchor and source box into screen corners and hands on a sheet pixel,
 * which the fragment stage multiplies by uPixel to sample uSheet; beams bring their own corners
 * and sample nothing. Stages meet only through their in and out names: Fragment, ShadowFragment
 * and ModelShadowFragment take what Vertex gives, while the floor, patterned, solid and beam
 * stages come in pairs. TurningPatterns compiles the patterned pair and fills its instances.
 * Shaders.Version leads each text, and shared functions are joined on before the main that calls
 * them.
 */
namespace Scurry.Desktop.Board;

/// <summary>
/// The card shaders share attribute locations but not their meaning, so an instance must be filled
/// for the shader that draws it: iPlace.z is a depth in Vertex and FloorVertex, but a scale in
/// PatternedVertex. Corners come from gl_VertexID alone: the lowest bit picks left or right, the
/// rest the row, so 5 is the right end of row 2. Where the row is capped at 1, corners 4 and 5 fall
/// on 2 and 3, and the second quad has no area. Sheet colours are already multiplied by alpha,
/// hence t.r / t.a to get the plain value back, after the discard has ruled out a zero alpha.
/// </summary>
internal static class SpriteShaders
{
    /// Six corners make two quads, one above the other: below the feet a figure's card lies on the ground, above them
    /// it stands upright. A flat card would lose its feet or its head to the board's depth.
    public const string Vertex = Shaders.Version + """
        layout(location = 0) in vec4 iPlace;
        layout(location = 1) in vec4 iAxes;
        layout(location = 2) in vec4 iSource;
        layout(location = 3) in vec4 iAnchor;
        layout(location = 4) in vec4 iTint;
        layout(location = 5) in vec4 iShade;
        uniform vec2 uSize;
        uniform float uUnit, uDepth;
        out vec2 vPixel;
        flat out vec4 vTint, vShade;
        flat out vec2 vKind;
        void main() {
            int row = gl_VertexID >> 1;
            vec2 corner = vec2((gl_VertexID & 1) == 0 ? 0.0 : iSource.z, row == 0 ? 0.0 : row == 1 ? iAnchor.y : iSource.w);
            vec2 away = corner - iAnchor.xy;
            away = iAxes.xy * away.x + iAxes.zw * away.y;
            float up = away.y / uUnit;
            float depth = iPlace.z;
            if (iAnchor.z < 0.5) depth += up < 0.0 ? up * 0.577 - 0.16 : -up * 1.4 - 0.16;
            gl_Position = vec4((iPlace.xy + away) / uSize * 2.0 - 1.0, depth / uDepth, 1.0);
            vPixel = iSource.xy + corner;
            vTint = iTint;
            vShade = iShade;
            vKind = vec2(iAnchor.w, iPlace.w);
        }
        """;

    /// Figures hold red: light, green: gloss, blue: ink. Signs hold their colours.
    public const string Fragment = Shaders.Version + Shaders.Light + """
        in vec2 vPixel;
        flat in vec4 vTint, vShade;
        flat in vec2 vKind;
        out vec4 colour;
        uniform sampler2D uSheet;
        uniform vec2 uPixel;
        void main() {
            vec4 t = texture(uSheet, vPixel * uPixel);
            if (t.a < 0.004) discard;
            vec3 c = lit(vTint.rgb, vShade.rgb, t.r / t.a * 1.5);
            c = mix(c, vec3(0.13, 0.08, 0.18), t.b / t.a * vShade.a);
            c = c * t.a + t.g * vTint.a;
            colour = vec4(vKind.x > 0.5 ? t.rgb * vTint.rgb : c, t.a) * vKind.y;
        }
        """;

    /// A card of which the part above its anchor lies flat and the part below stands upright, like a tile's top and front.
    public const string FloorVertex = Shaders.Version + """
        layout(location = 0) in vec4 iPlace;
        layout(location = 1) in vec4 iAxes;
        layout(location = 2) in vec4 iSource;
        layout(location = 3) in vec4 iAnchor;
        uniform vec2 uSize;
        uniform float uUnit, uDepth;
        uniform vec4 uToWorld;
        out vec2 vPixel;
        out vec3 vWorld;
        void main() {
            int row = gl_VertexID >> 1;
            vec2 corner = vec2((gl_VertexID & 1) == 0 ? 0.0 : iSource.z, row == 0 ? 0.0 : row == 1 ? iAnchor.y : iSource.w);
            vec2 away = (corner - iAnchor.xy) * iAxes.xw;
            vec2 pixel = iPlace.xy + away;
            float up = away.y / uUnit;
            gl_Position = vec4(pixel / uSize * 2.0 - 1.0, (iPlace.z + (up < 0.0 ? -up * 1.732 : up * 0.577) - 0.04) / uDepth, 1.0);
            vPixel = iSource.xy + corner;
            vec2 seen = pixel * uToWorld.xy + uToWorld.zw;
            vWorld = vec3(seen.x, iPlace.w, (seen.y - iPlace.w * 0.5) / 0.8660254);
        }
        """;

    /// <summary>
    /// The tile's colours are finished on the sheet, so only shadow is added here. One height,
    /// iPlace.w, serves the whole card, and FloorVertex solves the world place from it: seen.y is y
    /// * 0.5 + z * 0.866, so height 1 seen at 1.366 gives z = 1. The larger of the still and the
    /// moving shadow counts, not their sum, so ground under both is no darker than under the deeper
    /// one. The tint multiplies colours that already carry their alpha, so alpha itself stays as it
    /// was. Discarded pixels write no depth and hide nothing behind them.
    /// </summary>
    public const string FloorFragment = Shaders.Version + Shaders.Light + Shaders.Shadows + """
        in vec2 vPixel;
        in vec3 vWorld;
        out vec4 colour;
        uniform sampler2D uSheet;
        uniform vec2 uPixel;
        void main() {
            vec4 t = texture(uSheet, vPixel * uPixel);
            if (t.a < 0.004) discard;
            vec2 at = shadowPlace(vWorld);
            float shadow = max(shadowFrom(uStill, at, vWorld.y), shadowFrom(uMoving, at, vWorld.y));
            colour = vec4(t.rgb * mix(vec3(1.0), SHADOW, shadow), t.a);
        }
        """;

    /// A patterned model where it stands. Nothing but its colours is new, so its points must lie where the still picture has them.
    public const string PatternedVertex = Shaders.Version + """
        layout(location = 0) in vec4 iPlace;
        layout(location = 1) in vec4 iAxes;
        layout(location = 2) in vec4 iSource;
        layout(location = 3) in vec4 iAnchor;
        layout(location = 4) in vec4 iTint;
        layout(location = 5) in vec4 iShade;
        uniform vec2 uSize;
        uniform float uUnit;
        out vec2 vPixel, vSeen;
        flat out vec4 vOrigin, vTint, vSecond, vPattern;
        flat out vec2 vHeights;
        void main() {
            vec2 corner = vec2(gl_VertexID & 1, min(gl_VertexID >> 1, 1)) * iSource.zw;
            vec2 away = (corner - iAnchor.xy) * iPlace.z;
            gl_Position = vec4((iPlace.xy + away) / uSize * 2.0 - 1.0, 0.0, 1.0);
            vPixel = iSource.xy + corner;
            vSeen = away / (uUnit * iAxes.w);
            vOrigin = iAxes;
            vHeights = iAnchor.zw;
            vTint = iTint;
            vSecond = iShade;
            vPattern = vec4(iTint.w, iPlace.w, iShade.w, 1.0);
        }
        """;

    /// <summary>
    /// Blue holds how high a point lies between the mesh's lowest and highest: with heights 0 to 2,
    /// a quarter means 0.5. Height and seen place together give the point in the model's own units,
    /// and vOrigin then scales and moves it into the world for shadow and depth. vLocal is declared
    /// ahead of Shaders.Patterns so that the joined text can see it, and must be set before
    /// patterned is called. The depth is written by hand, as the card itself is flat; taking off
    /// 0.05 units brings it just in front of the same surface in the still picture. Shadow dims the
    /// light and takes the gloss away.
    /// </summary>
    public const string PatternedFragment = Shaders.Version + Shaders.Light + Shaders.Shadows + """
        in vec2 vPixel, vSeen;
        flat in vec4 vOrigin, vTint, vSecond, vPattern;
        flat in vec2 vHeights;
        out vec4 colour;
        uniform sampler2D uSheet;
        uniform vec2 uPixel;
        uniform float uDepth;
        const vec4 vFill = vec4(0.0), vFillColour = vec4(0.0);
        vec3 vLocal;

        """ + Shaders.Patterns + """
        void main() {
            vec4 t = texture(uSheet, vPixel * uPixel);
            if (t.a < 0.004) discard;
            float height = mix(vHeights.x, vHeights.y, t.b / t.a);
            vLocal = vec3(vSeen.x, height, (vSeen.y - height * 0.5) / 0.8660254);
            vec3 world = vOrigin.xyz + vLocal * vOrigin.w;
            gl_FragDepth = (dot(world, vec3(0.0, -0.8660254, 0.5)) - 0.05) / uDepth * 0.5 + 0.5;
            vec3 own = patterned(vTint.rgb);
            vec2 at = shadowPlace(world);
            float shadow = max(shadowFrom(uStill, at, world.y), shadowFrom(uMoving, at, world.y));
            vec3 c = lit(own, deep(own), t.r / t.a * 1.5) * mix(vec3(1.0), SHADOW, shadow);
            colour = vec4(c * t.a + t.g * (1.0 - shadow), t.a);
        }
        """;

    /// A moving model: its picture, and above that on the sheet how high each point lies.
    public const string SolidVertex = Shaders.Version + """
        layout(location = 0) in vec4 iPlace;
        layout(location = 1) in vec4 iAxes;
        layout(location = 2) in vec4 iSource;
        layout(location = 3) in vec4 iAnchor;
        uniform vec2 uSize;
        uniform vec4 uToWorld;
        out vec2 vPixel, vSeen;
        flat out vec3 vHeights;
        void main() {
            vec2 corner = vec2(gl_VertexID & 1, min(gl_VertexID >> 1, 1)) * vec2(iSource.z, iSource.w * 0.5);
            vec2 pixel = iPlace.xy + (corner - iAnchor.xy) * iAxes.xw;
            gl_Position = vec4(pixel / uSize * 2.0 - 1.0, 0.0, 1.0);
            vPixel = iSource.xy + corner;
            vSeen = pixel * uToWorld.xy + uToWorld.zw;
            vHeights = vec3(iAnchor.zw, iSource.w * 0.5);
        }
        """;

    /// <summary>
    /// The sprite holds two pictures of equal size, colours below and relief above, so the relief
    /// of a pixel lies half the source height further up: 100 rows for a source 200 high. Relief
    /// blue gives the height, here directly in world units with no scale applied afterwards, and
    /// relief red says how much of the shadow the point takes. The floor of 0.004 keeps the
    /// division from failing where the relief is empty though the colour picture is not. Depth is
    /// worked out for each pixel from the height found, and drawn 0.01 units nearer, so that parts
    /// of a model can pass behind or in front of other things.
    /// </summary>
    public const string SolidFragment = Shaders.Version + Shaders.Light + Shaders.Shadows + """
        in vec2 vPixel, vSeen;
        flat in vec3 vHeights;
        out vec4 colour;
        uniform sampler2D uSheet;
        uniform vec2 uPixel;
        uniform float uDepth;
        void main() {
            vec4 t = texture(uSheet, vPixel * uPixel);
            if (t.a < 0.004) discard;
            vec4 relief = texture(uSheet, (vPixel + vec2(0.0, vHeights.z)) * uPixel);
            relief /= max(relief.a, 0.004);
            float height = mix(vHeights.x, vHeights.y, relief.b);
            vec3 world = vec3(vSeen.x, height, (vSeen.y - height * 0.5) / 0.8660254);
            gl_FragDepth = (dot(world, vec3(0.0, -0.8660254, 0.5)) - 0.01) / uDepth * 0.5 + 0.5;
            vec2 at = shadowPlace(world);
            float shadow = max(shadowFrom(uStill, at, height), shadowFrom(uMoving, at, height)) * relief.r;
            colour = vec4(t.rgb * mix(vec3(1.0), SHADOW, shadow), t.a);
        }
        """;

    /// Soft blots in the shadow map; see ShadowMaps for the channels. They reach as high as on things at rest.
    public const string ShadowFragment = Shaders.Version + """
        in vec2 vPixel;
        flat in vec4 vTint, vShade;
        flat in vec2 vKind;
        out vec4 colour;
        uniform sampler2D uSheet;
        uniform vec2 uPixel;
        void main() {
            float cover = texture(uSheet, vPixel * uPixel).g * vTint.r;
            colour = vec4(cover, cover, cover * 0.12, 1.0);
        }
        """;

    /// Models keep all channels. The tint says how much higher they are than when they were painted.
    public const string ModelShadowFragment = Shaders.Version + """
        in vec2 vPixel;
        flat in vec4 vTint, vShade;
        flat in vec2 vKind;
        out vec4 colour;
        uniform sampler2D uSheet;
        uniform vec2 uPixel;
        void main() {
            vec4 t = texture(uSheet, vPixel * uPixel);
            colour = vec4(t.rg, t.b + t.r * vTint.r / 4.0, 1.0);
        }
        """;

    /// <summary>
    /// Beam corners arrive ready in pixels, with depth in z and a signed half width in w. It is
    /// passed on twice, with and without its sign: between edges of -6 and 6 the first runs through
    /// 0 while the second stays 6, so their ratio is 0 in the middle and 1 at either edge. Where a
    /// ray widens from 4 to 10, both are 7 at the edge halfway along, and the ratio is still 1.
    /// Opposite edges therefore need opposite signs. Pixels are mapped to -1 to 1, so 400 of 800
    /// lands at 0.
    /// </summary>
    public const string BeamVertex = Shaders.Version + """
        layout(location = 0) in vec4 aPlace;
        layout(location = 1) in vec4 aColour;
        uniform vec2 uSize;
        uniform float uDepth;
        out vec4 vColour;
        out vec2 vAcross;
        void main() {
            gl_Position = vec4(aPlace.xy / uSize * 2.0 - 1.0, aPlace.z / uDepth, 1.0);
            vColour = aColour;
            vAcross = vec2(aPlace.w, abs(aPlace.w));
        }
        """;

    /// White hot in the middle, its own colour outside, fading to nothing.
    public const string BeamFragment = Shaders.Version + """
        in vec4 vColour;
        in vec2 vAcross;
        out vec4 colour;
        void main() {
            // Of the width just here: rays widen on their way.
            float away = abs(vAcross.x) / max(vAcross.y, 0.001);
            float glow = smoothstep(1.0, 0.25, away);
            float core = smoothstep(0.34, 0.16, away);
            vec3 c = mix(vColour.rgb, vec3(1.0), core * 0.45);
            float cover = vColour.a * max(glow * 0.95, core);
            colour = vec4(c * cover, cover);
        }
        """;
}
