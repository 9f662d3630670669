/*
 * Holds the GLSL sources, put together from shared pieces. Light comes before MeshInputs and
 * Shadows, because both use its SUN, and Patterns comes after MeshInputs, whose inputs it reads.
 * MeshVertex feeds the fragments with MeshInputs, and WholeVertex feeds those that read uv.
 * CasterFragment fills the shadow map's channels, which Shadows and ComposeFragment read. Still
 * pictures carry shadow room in their alpha: GroundFragment writes 0 to 0.5 and resting models 0.5
 * to 1, and ComposeFragment turns that into -1 to 1 and takes the sign as ground or board.
 */
namespace Scurry.Desktop.Board;

/// The one light that everything on the board stands in, whether it is drawn as a mesh or as a sprite.
internal static class Shaders
{
    /// <summary>
    /// GLSL wants this before all other code, so it leads each source. The line break at its end
    /// matters, since a #define may follow directly.
    /// </summary>
    public const string Version = "#version 330 core\n";

    /// Shaded parts take a deeper, cooler hue instead of going grey.
    public const string Light = """
        const vec3 SUN = vec3(-0.318, 0.918, 0.238);
        const vec3 SHADOW = vec3(0.56, 0.54, 0.80);
        vec3 deep(vec3 c) { return c * c * vec3(0.56, 0.46, 0.76) + c * vec3(0.13, 0.11, 0.22); }
        vec3 lit(vec3 c, vec3 shade, float light) {
            return mix(shade, c, min(light, 1.0)) + (c * 0.55 + 0.10) * max(light - 1.0, 0.0);
        }

        """;

    /// A triangle over the whole picture.
    public const string WholeVertex = Version + """
        out vec2 uv;
        void main() {
            uv = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 2.0;
            gl_Position = vec4(uv * 2.0 - 1.0, 0.0, 1.0);
        }
        """;

    /// <summary>
    /// uPart is the corner and the size of the part to copy, in texture coordinates. WholeVertex
    /// lets uv run from 0 to 2 over its triangle, of which 0 to 1 is visible. So (0.25, 0.5, 0.5,
    /// 0.25) shows 0.25 to 0.75 across and 0.5 to 0.75 upwards.
    /// </summary>
    public const string CopyFragment = Version + """
        in vec2 uv;
        out vec4 colour;
        uniform sampler2D uPicture;
        uniform vec4 uPart;
        void main() { colour = texture(uPicture, uPart.xy + uv * uPart.zw); }
        """;

    /// <summary>
    /// Reads nothing from the vertex shader, so it can be linked with either of those here. Alpha
    /// is written as given, without being multiplied into the colour.
    /// </summary>
    public const string PlainFragment = Version + """
        out vec4 colour;
        uniform vec4 uColour;
        void main() { colour = uColour; }
        """;

    /// <summary>
    /// Blurs along one direction, that of uStep, so a round blur takes a second pass across the
    /// first. The offsets lie between pixels on purpose: with linear filtering, 1.439 reads about
    /// 56% of the first neighbour and 44% of the second. If uStep is one pixel, seven reads thus
    /// cover 13 pixels, six to each side. The weights add up to 0.9999, so even areas keep their
    /// value; whoever changes one has to adjust the others. Without linear filtering the blur would
    /// turn uneven.
    /// </summary>
    public const string BlurFragment = Version + """
        in vec2 uv;
        out vec4 colour;
        uniform sampler2D uPicture;
        uniform vec2 uStep;
        void main() {
            colour = texture(uPicture, uv) * 0.1639
                + (texture(uPicture, uv + uStep * 1.439) + texture(uPicture, uv - uStep * 1.439)) * 0.2698
                + (texture(uPicture, uv + uStep * 3.356) + texture(uPicture, uv - uStep * 3.356)) * 0.1218
                + (texture(uPicture, uv + uStep * 5.261) + texture(uPicture, uv - uStep * 5.261)) * 0.0264;
        }
        """;

    /// The still picture with moving shadows. There is no perspective, so a pixel leads straight to its place in the
    /// shadow map. The picture's alpha says how much more shadow a pixel can take: from 0.5 up to 1 on the board,
    /// from 0.5 down to 0 on the ground around it, which lies deeper.
    public static string ComposeFragment(bool stretched) => Version + (stretched ? "#define STRETCHED\n" : "") + Light + """
        out vec4 colour;
        uniform sampler2D uPicture, uMoving;
        uniform vec4 uToPicture, uToMap;
        uniform vec2 uDeeper;
        void main() {
        #ifdef STRETCHED
            vec4 still = texture(uPicture, gl_FragCoord.xy * uToPicture.xy + uToPicture.zw);
        #else
            vec4 still = texelFetch(uPicture, ivec2(gl_FragCoord.xy), 0);
        #endif
            float takes = still.a * 2.0 - 1.0;
            vec2 place = gl_FragCoord.xy * uToMap.xy + uToMap.zw + (takes < 0.0 ? uDeeper : vec2(0.0));
            vec4 caster = texture(uMoving, place);
            float shadow = (takes < 0.0 ? caster.g : caster.r) * abs(takes);
            colour = vec4(still.rgb * mix(vec3(1.0), SHADOW, shadow), 1.0);
        }
        """;

    /// <summary>
    /// iX, iY and iZ are the rows of the model's matrix, with the shift in w. A limb number of 1 or
    /// 2 is a leg, 3 or 4 an arm and 5 the head; arm and leg of one side swing against each other.
    /// Negative red in aColour marks parts that take the model's own colour. With uFlatten.w above
    /// 0, points slide along the slope to height 0: a slope of 0.5 moves a point at height 2 by -1.
    /// This returns before uNearer and uShift count. uShift reuses iLimbs.xy, so it has to be 0
    /// where limbs swing.
    /// </summary>
    public const string MeshVertex = Version + """
        layout(location = 0) in vec3 aPosition;
        layout(location = 1) in vec3 aNormal;
        layout(location = 2) in vec2 aLightLimb;
        layout(location = 3) in vec4 aColour;
        layout(location = 4) in vec4 iX;
        layout(location = 5) in vec4 iY;
        layout(location = 6) in vec4 iZ;
        layout(location = 7) in vec4 iColour;
        layout(location = 8) in vec4 iShade;
        layout(location = 9) in vec4 iLimbs;
        layout(location = 10) in vec4 iPattern;
        layout(location = 11) in vec4 iFill;
        layout(location = 12) in vec4 iSecond;
        layout(location = 13) in vec4 iFillColour;
        uniform mat4 uView;
        uniform vec4 uFlatten;
        uniform float uNearer;
        uniform vec2 uShift;
        out vec3 vWorld, vNormal, vLocal, vShade;
        out vec4 vColour;
        out float vLight, vInk;
        flat out vec4 vPattern, vFill, vSecond, vFillColour;
        flat out float vSurface;

        vec3 turned(vec3 p, float angle) {
            float c = cos(angle), s = sin(angle);
            return vec3(p.x, p.y * c - p.z * s, p.y * s + p.z * c);
        }

        // iLimbs: swing of arms and legs, arms raised, roll of the head.
        void pose(inout vec3 p, inout vec3 n, float limb) {
            if (limb < 0.5) return;
            if (limb > 4.5) { p.x += iLimbs.z * (p.y - 0.7); return; }
            float side = limb == 1.0 || limb == 3.0 ? -1.0 : 1.0;
            bool leg = limb < 2.5;
            vec3 joint = leg ? vec3(0.085 * side, 0.32, 0.0) : vec3(0.155 * side, 0.67, 0.0);
            float angle = leg ? -iLimbs.x * side : iLimbs.x * side - iLimbs.y;
            p = turned(p - joint, angle) + joint;
            n = turned(n, angle);
        }

        void main() {
            vec3 p = aPosition, n = aNormal;
            pose(p, n, aLightLimb.y);
            vLocal = p;
            // Squared lengths of the columns keep normals right under uneven scale.
            vec3 size = iX.xyz * iX.xyz + iY.xyz * iY.xyz + iZ.xyz * iZ.xyz;
            n /= max(size, vec3(1e-6));
            vNormal = vec3(dot(n, iX.xyz), dot(n, iY.xyz), dot(n, iZ.xyz));
            vWorld = vec3(dot(vec4(p, 1.0), iX), dot(vec4(p, 1.0), iY), dot(vec4(p, 1.0), iZ));
            if (iSecond.w > 0.0) vWorld += normalize(vNormal) * iSecond.w;
            bool shaft = aLightLimb.y < -0.5;
            bool own = aColour.r < 0.0 || iSecond.w > 0.0;
            vColour = vec4(own ? iColour.rgb : aColour.rgb, aColour.a);
            if (shaft) vColour.rgb = mix(vColour.rgb, vec3(0.165, 0.078, 0.314), 0.45);
            vShade = iShade.a > 0.5 && own && !shaft ? iShade.rgb : vec3(-1.0);
            vInk = own ? 0.0 : 1.0 - aColour.r;
            vLight = aLightLimb.x;
            vPattern = iPattern; vFill = iFill; vSecond = iSecond; vFillColour = iFillColour;
            vSurface = iColour.a;
            if (uFlatten.w > 0.0) {
                gl_Position = uView * vec4(vWorld.x - uFlatten.x * vWorld.y, 0.0, vWorld.z - uFlatten.y * vWorld.y, 1.0);
                return;
            }
            gl_Position = uView * vec4(vWorld, 1.0);
            gl_Position.z -= uNearer;
            // Models have no limbs to swing, but may be drawn beside their place.
            gl_Position.xy += iLimbs.xy * uShift;
        }
        """;

    /// What a caster leaves in the shadow map. The board's own low parts must not blunt the edges of what stands on it.
    public const string CasterFragment = Version + """
        in vec3 vWorld;
        out vec4 colour;
        void main() {
            float stands = smoothstep(0.04, 0.10, vWorld.y);
            colour = vec4(stands, 1.0, stands * clamp(vWorld.y / 4.0, 0.0, 1.0), 1.0);
        }
        """;

    /// <summary>
    /// Names and types have to match the outputs of MeshVertex, or the program won't link. Light
    /// wraps around the shape: a face edge-on to the sun still gets about 0.43 of vLight. The rim
    /// adds light on upward faces seen from the side, so light can exceed 1; lit brightens from
    /// there, and the sprite fragments divide by 1.5 to fit it into a colour channel. Squaring s
    /// three times gives the wide gloss, s to the 8th, and twice more the narrow one, to the 32nd.
    /// The eye is a constant, because without perspective one looks at everything from the same
    /// direction.
    /// </summary>
    private const string MeshInputs = """
        in vec3 vWorld, vNormal, vLocal, vShade;
        in vec4 vColour;
        in float vLight, vInk;
        flat in vec4 vPattern, vFill, vSecond, vFillColour;
        flat in float vSurface;
        out vec4 colour;

        struct Lighting { float light, gloss; vec3 normal; };
        Lighting lighting() {
            const vec3 eye = vec3(0.0, 0.866, -0.5);
            vec3 n = normalize(vNormal);
            float up = n.y * 0.5 + 0.5;
            float light = smoothstep(-0.72, 0.86, dot(n, SUN)) * vLight;
            float rim = 1.0 - max(dot(n, eye), 0.0);
            light += rim * rim * rim * vColour.a * smoothstep(0.35, 0.8, up) * 0.55;
            float s = max(dot(n, normalize(SUN + eye)), 0.0);
            s *= s; s *= s; s *= s;
            float wide = s;
            s *= s; s *= s;
            return Lighting(light, vColour.a * (smoothstep(0.50, 0.93, s) * 0.60 + wide * 0.10), n);
        }

        """;

    /// Sprites of figures keep light instead of colour: one set serves people of any colour.
    public const string FigureFragment = Version + Light + MeshInputs + """
        void main() {
            Lighting l = lighting();
            colour = vec4(l.light / 1.5, l.gloss, smoothstep(0.2, 0.7, vInk), 1.0);
        }
        """;

    /// The same for models with a pattern, whose colours depend on how high each of their points lies.
    public const string PatternedFragment = Version + Light + MeshInputs + """
        uniform vec2 uHeights;
        void main() {
            Lighting l = lighting();
            colour = vec4(l.light / 1.5, l.gloss, (vWorld.y - uHeights.x) / (uHeights.y - uHeights.x), 1.0);
        }
        """;

    /// How high each point of a model lies, and how much shadow it can take.
    public const string ReliefFragment = Version + Light + MeshInputs + """
        uniform vec2 uHeights;
        void main() {
            float takes = vSurface > 1.5 || vSurface < -0.5 ? 0.0 : smoothstep(0.35, 0.8, normalize(vNormal).y);
            colour = vec4(takes, 0.0, (vWorld.y - uHeights.x) / (uHeights.y - uHeights.x), 1.0);
        }
        """;

    /// <summary>
    /// In the map, r tells of casters that stand up, g of any caster, and b is r times the caster's
    /// height divided by 4. Because b carries r, comparing b * 4 with r times the receiver's height
    /// still works at blurred edges. A caster 1 high gives full shadow at height 0.5, 0.16 at 0.95
    /// and none at its own height, so that a surface doesn't darken itself. Below -0.7 any caster
    /// counts. shadowPlace follows the sun's ray down to height 0, where the map was painted: a
    /// point 1 high is looked up 0.346 further along x and 0.259 back along z.
    /// </summary>
    public const string Shadows = """
        uniform sampler2D uStill, uMoving;
        uniform vec4 uArea;
        float shadowFrom(sampler2D map, vec2 at, float height) {
            vec4 caster = texture(map, at);
            return height < -0.7 ? caster.g : clamp((caster.b * 4.0 - caster.r * (0.03 + max(height, 0.0))) * 8.0, 0.0, caster.r);
        }
        vec2 shadowPlace(vec3 world) { return (world.xz - SUN.xz / SUN.y * world.y - uArea.xy) / uArea.zw; }

        """;

    /// The ground around the board.
    public const string GroundFragment = Version + Light + MeshInputs + Shadows + """
        uniform vec4 uNear, uFar;
        void main() {
            float up = clamp((dot(vWorld, vec3(0.0, 0.5, 0.8660254)) - uNear.w) / (uFar.w - uNear.w), 0.0, 1.0);
            float shadow = shadowFrom(uStill, shadowPlace(vWorld), -1.0);
            colour = vec4(mix(uNear.rgb, uFar.rgb, up) * mix(vec3(1.0), SHADOW, shadow), 0.5 * shadow);
        }
        """;

    /// <summary>
    /// vPattern.x chooses: up to 0.5 nothing, up to 1.5 stripes of two colours, above that a
    /// rainbow. vPattern.y is how often it repeats around the upright axis; only whole numbers
    /// close without a seam. vPattern.z turns it, in whole turns. The fill runs along local z from
    /// vFill.z to vFill.w, which must differ. With vFillColour.a above 0.5 it grows from both ends
    /// to the middle. At a fill of 0.5 and an edge of 0.1, colour is full up to 0.45 and gone at
    /// 0.55. The factor 1 + edge lets a fill of 1 reach the very end.
    /// </summary>
    public const string Patterns = """
        vec3 rainbow(float t) {
            vec3 c = clamp(abs(mod(t * 6.0 + vec3(0.0, 4.0, 2.0), 6.0) - 3.0) - 1.0, 0.0, 1.0);
            return mix(vec3(1.0), c * c * (3.0 - 2.0 * c), 0.82);
        }
        vec3 patterned(vec3 own) {
            vec3 c = own;
            if (vPattern.x > 0.5) {
                float around = atan(vLocal.x, vLocal.z) / 6.2831853 + vPattern.z;
                float wave = sin(around * vPattern.y * 6.2831853);
                c = vPattern.x > 1.5 ? rainbow(fract(around * vPattern.y)) : mix(own, vSecond.rgb, smoothstep(-0.12, 0.12, wave));
            }
            if (vFill.x > 0.0) {
                float at = clamp((vLocal.z - vFill.z) / (vFill.w - vFill.z), 0.0, 1.0);
                if (vFillColour.a > 0.5) at = 1.0 - abs(at * 2.0 - 1.0);
                float edge = max(vFill.y, 0.004);
                c = mix(c, vFillColour.rgb, 1.0 - smoothstep(-edge, 0.0, at - vFill.x * (1.0 + edge)));
            }
            return c;
        }

        """;

    /// Resting models go into the still picture, whose alpha holds how much more shadow they can take.
    public static string ModelFragment(bool resting, bool fancy) =>
        Version + (resting ? "#define RESTING\n" : "") + (fancy ? "#define FANCY\n" : "") + Light + MeshInputs + Shadows + Patterns + """
        void main() {
            Lighting l = lighting();
            vec3 own = vColour.rgb, shade = vShade;
            float opacity = 1.0, hides = 1.0;
        #ifdef FANCY
            own = patterned(own);
            opacity = vPattern.w;
            if (vSurface > 1.5) {
                colour = vec4(own, 1.0) * opacity;
        #ifdef RESTING
                colour.a = 0.5;
        #endif
                return;
            }
            if (own != vColour.rgb) shade.r = -1.0;
        #endif
            if (shade.r < 0.0) shade = deep(own);
            float takes = vSurface < -0.5 ? 0.0 : smoothstep(0.35, 0.8, l.normal.y);
            vec2 at = shadowPlace(vWorld);
            float shadow = shadowFrom(uStill, at, vWorld.y) * takes;
        #ifndef RESTING
            shadow = max(shadow, shadowFrom(uMoving, at, vWorld.y) * takes);
        #endif
            vec3 c = lit(own, shade, l.light) * min(1.0, vLight * 1.9) * mix(vec3(1.0), SHADOW, shadow) + l.gloss * (1.0 - shadow);
        #ifdef FANCY
            if (vSurface > 0.5) {
                // Ice is clearest where one looks straight into it.
                float across = 1.0 - max(dot(l.normal, vec3(0.0, 0.866, -0.5)), 0.0);
                float cover = mix(0.34, 0.92, smoothstep(0.25, 0.85, across)) * smoothstep(1.0, 0.93, across);
                opacity *= cover;
                // It shines more than it hides, so that what is behind it looks paler and not darker.
                hides = mix(0.5, 0.95, smoothstep(0.3, 0.7, across));
                c = mix(own, vec3(1.0), smoothstep(0.35, 0.9, across) * 0.75) * mix(0.86, 1.06, min(l.light, 1.0)) + l.gloss * 1.5;
            }
            colour = vec4(c * opacity, opacity * hides);
        #else
            colour = vec4(c, 1.0);
        #endif
        #ifdef RESTING
            if (vSurface < 0.5) colour.a = 0.5 + 0.5 * takes * smoothstep(0.55, 0.2, vWorld.y) * (1.0 - shadow);
        #endif
        }
        """;
}
