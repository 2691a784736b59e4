// The shaders of the engine. Content and game code know them by name, and set their properties by name.
#include "engine/graphics/materials/StandardShaders.h"

namespace engine {

namespace {

using Kind = ShaderProperty::Kind;

// White, so that multiplying by it changes nothing until a material sets another colour. Each row
// that lists it gets its own copy. The shader for figures behind walls describes a `_Color` of its
// own with a bluish default, so a change here doesn't reach it.
const ShaderProperty color{"_Color", Kind::Vector, Vector4(1)};
// The sampling functions in the rows are named after the property, `Texel_MainTex` for `_MainTex`
// and `Texel_MaskTex` for `_MaskTex`, so a new name here needs the same change in each surface
// text that samples it.
const ShaderProperty mainTexture{"_MainTex", Kind::Texture};

// The same number as the default in `ShaderSource`. Jointed figures that don't blend are lifted
// from here to 2500 when their calls are collected, unless the material has a queue of its own.
constexpr int solidQueue = 2000;
// Must stay between 2000 and the 2500 of jointed figures. The outline shows where the depth says
// that something stands in front: before the walls are drawn they could not hide it, and after the
// figure its own nearer parts would count as hiding its farther ones. Because the outline blends,
// `JointedMeshRenderer::Collect` leaves it at this number.
constexpr int behindQueue = 2450; // after the walls, before the figure that stands behind them
// The queue alone doesn't make a shader blend. The image passes stand here with `Solid`, while the
// outline behind walls has `Fade` and an earlier queue; the row's `ShaderBlend` has to be chosen
// separately.
constexpr int fadeQueue = Shader::fadeQueue;

} // namespace

// Builds a new list at each call; names and texts in it are views of literals, so they stay valid
// for the whole run. A row follows the order of the fields in `ShaderSource`. Adjacent literals
// join without a line break, so a `//` comment inside a surface text would swallow all that
// follows, and each statement needs its own semicolon. A number without a value, such as
// `_HitFlag`, starts at 0, which here means no flash.
std::vector<ShaderSource> StandardShaders() {
    // The solid model rows return the alpha of `_Color`, not the texel's, so a picture with holes
    // stays solid. The blur weighs its samples 1, 2, 3, 2, 1 each way; that sums to 9 times 9 =
    // 81, the divisor, and keeps the brightness. Motion blur takes nine samples, by default 3 *
    // 0.125 = 0.375 pixels apart, so 1.5 pixels to either side. In the ripple, a `_curWaveDis` of
    // 1 and a width of 0.2 put the ring at distance 0.2, fading out at 0 and 0.4.
    return {
        // --- Models ---
        {"Lit/Texture",
         solidQueue,
         ShaderBlend::Solid,
         ShaderDepth::Solid,
         false,
         {color, mainTexture},
         "vec4 texel = Texel_MainTex() * v_color * _Color;"
         "return Tinted(vec4(texel.rgb * Light(), _Color.a));"},
        {"Lit/Transparent",
         fadeQueue,
         ShaderBlend::Fade,
         ShaderDepth::Test,
         false,
         {color, mainTexture},
         "vec4 texel = Texel_MainTex() * Tinted(v_color) * Tinted(_Color);"
         "return vec4(texel.rgb * Light(), texel.a);"},
        // Flashes along its outline while `_HitFlag` is 1.
        {"Lit/Rim Flash",
         solidQueue,
         ShaderBlend::Solid,
         ShaderDepth::Solid,
         false,
         {color,
          mainTexture,
          {"_RimColor", Kind::Vector, {1, 0.9f, 0.7f, 1}},
          {"_RimWidth", Kind::Number, {0.6f, 0, 0, 0}},
          {"_HitFlag", Kind::Number}},
         "vec3 texel = Texel_MainTex().rgb * v_color.rgb * _Color.rgb * Light();"
         "float rim = smoothstep(1.0 - _RimWidth, 1.0, Rim()) * _HitFlag;"
         "return Tinted(vec4(texel + _RimColor.rgb * (rim + 0.15 * _HitFlag), _Color.a));"},
        {"Unlit/Texture",
         solidQueue,
         ShaderBlend::Solid,
         ShaderDepth::Solid,
         false,
         {color, mainTexture},
         "return Tinted(vec4((Texel_MainTex() * v_color * _Color).rgb, _Color.a));"},
        {"Unlit/Transparent",
         fadeQueue,
         ShaderBlend::Fade,
         ShaderDepth::Test,
         true,
         {color, mainTexture},
         "return Texel_MainTex() * Tinted(v_color) * Tinted(_Color);"},
        // A figure's outline, only where something hides it.
        {"Effects/Seen Through Walls",
         behindQueue,
         ShaderBlend::Fade,
         ShaderDepth::Behind,
         false,
         {{"_Color", Kind::Vector, {0.15f, 0.4f, 0.6f, 1}}, {"_Modul", Kind::Number, {0.15f, 0, 0, 0}}},
         "return Tinted(vec4(_Color.rgb, _Color.a * clamp(_Modul + Rim(), 0.0, 1.0)));"},

        // --- Particles, lines and trails ---
        {"Particles/Alpha Blended",
         fadeQueue,
         ShaderBlend::Fade,
         ShaderDepth::Test,
         true,
         {color, mainTexture},
         "return Texel_MainTex() * Tinted(v_color) * Tinted(_Color);"},
        {"Particles/Additive",
         fadeQueue,
         ShaderBlend::Add,
         ShaderDepth::Test,
         true,
         {color, mainTexture},
         "return Texel_MainTex() * Tinted(v_color) * Tinted(_Color);"},
        // Cut off outside a rectangle of the world.
        {"Particles/Additive ScrollView",
         fadeQueue,
         ShaderBlend::Add,
         ShaderDepth::Test,
         true,
         {color,
          mainTexture,
          {"_MinX", Kind::Number, {-1e9f, 0, 0, 0}},
          {"_MinY", Kind::Number, {-1e9f, 0, 0, 0}},
          {"_MaxX", Kind::Number, {1e9f, 0, 0, 0}},
          {"_MaxY", Kind::Number, {1e9f, 0, 0, 0}}},
         "vec2 at = v_position.xy;"
         "if (at.x < _MinX || at.y < _MinY || at.x > _MaxX || at.y > _MaxY) discard;"
         "return Texel_MainTex() * Tinted(v_color) * Tinted(_Color);"},

        // --- Widgets ---
        {"UI/Transparent Colored",
         fadeQueue,
         ShaderBlend::Fade,
         ShaderDepth::None,
         true,
         {color, mainTexture},
         "return Texel_MainTex() * Tinted(v_color) * Tinted(_Color);"},
        {"UI/Gray",
         fadeQueue,
         ShaderBlend::Fade,
         ShaderDepth::None,
         true,
         {color, mainTexture},
         "vec4 texel = Texel_MainTex() * Tinted(v_color) * Tinted(_Color);"
         "return vec4(vec3(dot(texel.rgb, vec3(0.3, 0.59, 0.11))), texel.a);"},

        // --- Image passes: `_MainTex` is the picture so far ---
        {"Image/Copy",
         fadeQueue,
         ShaderBlend::Solid,
         ShaderDepth::None,
         true,
         {color, mainTexture},
         "return Texel_MainTex() * Tinted(_Color);"},
        // `offsets` is the way from one sample to the next, as a share of the picture.
        {"Image/Blur",
         fadeQueue,
         ShaderBlend::Solid,
         ShaderDepth::None,
         true,
         {mainTexture, {"offsets", Kind::Vector, {0.003f, 0.003f, 0, 0}}},
         "vec4 sum = vec4(0.0);"
         "for (int y = -2; y <= 2; ++y)"
         "    for (int x = -2; x <= 2; ++x)"
         "        sum += Texel_MainTex(v_coordinates + vec2(x, y) * offsets.xy) * float((3 - abs(x)) * (3 - abs(y)));"
         "return sum / 81.0;"},
        // Drawn out by `_Value` times the way (`_Value2`, `_Value3`) in pixels.
        {"Image/Motion Blur",
         fadeQueue,
         ShaderBlend::Solid,
         ShaderDepth::None,
         true,
         {mainTexture,
          {"_Value", Kind::Number, {0.125f, 0, 0, 0}},
          {"_Value2", Kind::Number},
          {"_Value3", Kind::Number, {3, 0, 0, 0}},
          {"_ScreenResolution", Kind::Vector, {1280, 720, 0, 0}}},
         "vec2 way = vec2(_Value2, _Value3) * _Value / _ScreenResolution.xy;"
         "vec4 sum = vec4(0.0);"
         "for (int i = -4; i <= 4; ++i)"
         "    sum += Texel_MainTex(v_coordinates + way * float(i));"
         "return sum / 9.0;"},
        // Fades towards `_Color` where the mask is dark, as far as `_Rate` says.
        {"Custom/MaskEffect",
         fadeQueue,
         ShaderBlend::Solid,
         ShaderDepth::None,
         true,
         {color,
          mainTexture,
          {"_MaskTex", Kind::Texture},
          {"_Range", Kind::Number, {1, 0, 0, 0}},
          {"_Power", Kind::Number, {1, 0, 0, 0}},
          {"_Rate", Kind::Number, {1, 0, 0, 0}}},
         "vec4 mask = Texel_MaskTex((v_coordinates - 0.5) / max(_Range, 0.001) + 0.5);"
         "float hidden = pow(1.0 - mask.r, max(_Power, 0.001)) * _Rate;"
         "return mix(Texel_MainTex(), vec4(_Color.rgb, 1.0), hidden * _Color.a);"},
        // One ring that runs outwards from the middle; `_curWaveDis` tells how far, in fifths of the picture's height.
        {"Image/Ripple",
         fadeQueue,
         ShaderBlend::Solid,
         ShaderDepth::None,
         true,
         {mainTexture,
          {"_distanceFactor", Kind::Number, {60, 0, 0, 0}},
          {"_timeFactor", Kind::Number, {-30, 0, 0, 0}},
          {"_totalFactor", Kind::Number, {1, 0, 0, 0}},
          {"_waveWidth", Kind::Number, {0.2f, 0, 0, 0}},
          {"_curWaveDis", Kind::Number}},
         "vec2 size = vec2(textureSize(_MainTex, 0));"
         "vec2 way = (v_coordinates - 0.5) * vec2(size.x / size.y, 1.0);"
         "float distance = length(way);"
         "float wave = sin(distance * _distanceFactor + u_time * _timeFactor) * _totalFactor * 0.01;"
         "wave *= clamp(_waveWidth - abs(_curWaveDis * 0.2 - distance), 0.0, 1.0) / max(_waveWidth, 0.001);"
         "return Texel_MainTex(v_coordinates + way / max(distance, 0.001) * wave);"},
    };
}

} // namespace engine
