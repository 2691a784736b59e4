/*
 * Builds one display program out of a shader's source for one set of uses. The uses become defines
 * at the head of both texts, which switch parts of the common vertex and surface texts on. Behind
 * them come the declarations of the shader's properties, its own surface code as the function
 * Surface, and a main that calls it. After linking, the constructor looks up where the uniforms
 * are, so that drawing needs no names. A handle of 0 means that linking failed.
 */
#include "engine/graphics/materials/Program.h"

#include <GLES3/gl3.h>

#include "engine/base/Log.h"
#include "engine/graphics/Display.h"

namespace engine {

namespace {

// Gets each corner to the world by u_model, by its own rows for equal meshes, or by a weighted sum
// of four joints' rows. With 10 joints a figure has 32 rows: the second one's begin at 32, its
// joint 4 at 32 + 12 = 44, its paint is row 62 and its flash 63. Light for corners is counted on
// across the map's rows: in a map of 64 by 32 with offset 0.25, 0.5, corner 50 has pixel 16 * 64 +
// 16 + 50 = 1090, which is column 2 of row 17.
constexpr std::string_view vertexText = R"(
layout(location = 0) in vec3 a_position;
layout(location = 1) in vec3 a_normal;
layout(location = 2) in vec2 a_coordinates;
layout(location = 3) in vec4 a_color;
layout(location = 4) in vec2 a_lightMap;
layout(location = 5) in vec4 a_joints;
layout(location = 6) in vec4 a_weights;

uniform mat4 u_model;
uniform mat4 u_viewProjection;
uniform vec4 u_tint;
#if defined(JOINTED) || defined(MANY)
// Three rows for each joint, from the mesh straight to the world, one for a colour, and one for a flash; or the place of
// each of equal meshes.
layout(std140) uniform Rows { vec4 u_rows[768]; };
uniform int u_rowsOfEach;
#endif
#ifdef JOINTED
flat out vec4 v_paint;
flat out float v_flash;
#endif
#ifdef MANY
#define FIRST_ROW (gl_InstanceID * u_rowsOfEach)
#else
#define FIRST_ROW 0
#endif
#ifdef CORNER_LIT
uniform sampler2D u_lightMap;
uniform vec4 u_lightMapPlace;
out vec3 v_light;
#endif

out vec3 v_position;
out vec3 v_normal;
out vec2 v_coordinates;
out vec4 v_color;
out vec2 v_lightMap;
out vec2 v_local;

void main() {
#ifdef JOINTED
    ivec4 joint = ivec4(a_joints) * 3 + FIRST_ROW;
    vec4 rows[3];
    for (int i = 0; i < 3; ++i)
        rows[i] = u_rows[joint.x + i] * a_weights.x + u_rows[joint.y + i] * a_weights.y +
                  u_rows[joint.z + i] * a_weights.z + u_rows[joint.w + i] * a_weights.w;
    v_paint = u_rows[FIRST_ROW + u_rowsOfEach - 2];
    v_flash = u_rows[FIRST_ROW + u_rowsOfEach - 1].x;
#elif defined(MANY)
    vec4 rows[3];
    for (int i = 0; i < 3; ++i)
        rows[i] = u_rows[FIRST_ROW + i];
#endif
#if defined(JOINTED) || defined(MANY)
    vec4 local = vec4(a_position, 1.0);
    v_position = vec3(dot(rows[0], local), dot(rows[1], local), dot(rows[2], local));
    v_normal = vec3(dot(rows[0].xyz, a_normal), dot(rows[1].xyz, a_normal), dot(rows[2].xyz, a_normal));
#else
    v_position = (u_model * vec4(a_position, 1.0)).xyz;
    v_normal = mat3(u_model) * a_normal;
#endif
    v_coordinates = a_coordinates;
    v_color = a_color * u_tint;
    v_lightMap = a_lightMap;
    v_local = a_position.xy;
#ifdef CORNER_LIT
    ivec2 size = textureSize(u_lightMap, 0);
#if defined(MANY) && !defined(JOINTED)
    vec4 lightPlace = u_rows[FIRST_ROW + 3];
#else
    vec4 lightPlace = u_lightMapPlace;
#endif
    ivec2 first = ivec2(lightPlace.zw * vec2(size) + 0.5);
    int pixel = first.y * size.x + first.x + gl_VertexID;
    v_light = texelFetch(u_lightMap, ivec2(pixel % size.x, pixel / size.x), 0).rgb * 2.0;
#endif
    gl_Position = u_viewProjection * vec4(v_position, 1.0);
}
)";

// What a shader's surface may use, besides its properties. Of each texture property there is a function with its
// name behind "Texel", for example Texel_MainTex(), and one that takes coordinates. All colours are multiplied by
// their opacity; Tinted does that to a colour property.
constexpr std::string_view surfaceText = R"(
precision highp float;

in vec3 v_position;    // in the world
in vec3 v_normal;
in vec2 v_coordinates; // from the bottom left
in vec4 v_color;
in vec2 v_lightMap;
in vec2 v_local;

uniform vec3 u_eye;
uniform float u_time;
uniform vec3 u_sunDirection;
uniform vec3 u_sunColor;
uniform vec3 u_ambient;
#ifdef CORNER_LIT
in vec3 v_light;
#elif defined(LIGHT_MAPPED)
uniform sampler2D u_lightMap;
uniform vec4 u_lightMapPlace;
#endif
#ifdef CLIPPED
uniform vec4 u_clip; // centre and half size
uniform vec2 u_clipSoftness;
#endif

out vec4 o_color;

vec4 Tinted(vec4 color) {
    return vec4(color.rgb * color.a, color.a);
}

// The light that falls on the surface. It wraps around, so that no side is quite dark.
vec3 Light() {
#ifdef CORNER_LIT
    return v_light;
#elif defined(LIGHT_MAPPED)
    return texture(u_lightMap, v_lightMap * u_lightMapPlace.xy + u_lightMapPlace.zw).rgb * 2.0;
#else
    float facing = dot(normalize(v_normal), -u_sunDirection) * 0.5 + 0.5;
    return u_ambient + u_sunColor * facing * facing;
#endif
}

// 0 where the surface faces the eye, 1 where it turns away.
float Rim() {
    return 1.0 - abs(dot(normalize(v_normal), normalize(u_eye - v_position)));
}
)";

// A figure can have a colour of its own in place of the material's, or less of its opacity. A flash lights it up, most
// of all along its outline.
constexpr std::string_view paintText = R"(
#define PAINTED
flat in vec4 v_paint;
flat in float v_flash;
vec4 Painted(vec4 color) {
    return v_paint.r < 0.0 ? vec4(color.rgb, max(0.0, color.a - v_paint.a)) : v_paint;
}
#define _Color Painted(_Color)
vec4 Flashing(vec4 color) {
    if (v_flash <= 0.0)
        return color;
    float light = smoothstep(0.3, 1.0, Rim()) + 0.25;
    return vec4(color.rgb + vec3(1.0, 0.9, 0.75) * light * v_flash * color.a, color.a);
}
)";

// Finishes what Surface gives. The colour is already multiplied by its opacity, so clipping scales
// all four numbers alike. With a half size of 100 and a softness of 10, a point 95 from the centre
// is 5 inside and shows by half; the tiny minimum keeps a hard edge from dividing by 0. ADDS comes
// last and clears just the opacity: blending that keeps one minus the opacity of the background
// then keeps all of it.
constexpr std::string_view mainText = R"(
void main() {
    vec4 color = Surface();
#ifdef PAINTED
    color = Flashing(color);
#endif
#ifdef CLIPPED
    vec2 inside = u_clip.zw - abs(v_local - u_clip.xy);
    vec2 shown = clamp(inside / max(u_clipSoftness, vec2(0.00001)), 0.0, 1.0);
    color *= shown.x * shown.y;
#endif
#ifdef ADDS
    color.a = 0.0;
#endif
    o_color = color;
}
)";

std::string Defines(const ShaderSource& source, uint32_t uses) {
    // The version has to be the very first line of a shader, so all other text is put behind this.
    std::string text = "#version 300 es\n";
    if (uses & JointedGeometry)
        text += "#define JOINTED\n";
    if (uses & ManyGeometry)
        text += "#define MANY\n";
    if (uses & ClippedGeometry)
        text += "#define CLIPPED\n";
    if (uses & LightMappedGeometry)
        text += "#define LIGHT_MAPPED\n";
    if (uses & CornerLitGeometry)
        text += "#define CORNER_LIT\n";
    // Comes from the shader itself and not from the use, so it holds for all its programs.
    if (source.blend == ShaderBlend::Add)
        text += "#define ADDS\n";
    return text;
}

std::string Declaration(const ShaderProperty& property) {
    switch (property.kind) {
    case ShaderProperty::Kind::Number:
        return fmt::format("uniform float {};\n", property.name);
    case ShaderProperty::Kind::Vector:
        return fmt::format("uniform vec4 {};\n", property.name);
    case ShaderProperty::Kind::Texture:
        // The vector with _ST has the scale in xy and the offset in zw: at 0.5, scale 2 and offset
        // 0.25 read the texture at 1.25. The form without coordinates uses v_coordinates, so this
        // has to stand behind the surface text. Doubled braces are single ones in the result.
        return fmt::format("uniform sampler2D {0};\nuniform vec4 {0}_ST;\n"
                           "vec4 Texel{0}(vec2 at) {{ return texture({0}, at * {0}_ST.xy + {0}_ST.zw); }}\n"
                           "vec4 Texel{0}() {{ return Texel{0}(v_coordinates); }}\n",
                           property.name);
    }
    return {};
}

GLuint Compile(GLenum kind, const std::string& text, std::string_view name) {
    GLuint shader = glCreateShader(kind);
    const char* start = text.c_str();
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint done = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &done);
    // Just logged, with at most 1999 characters of the message. The shader is returned all the
    // same, and linking then fails, which is where the constructor gives up.
    if (!done) {
        char message[2000] = {};
        glGetShaderInfoLog(shader, sizeof(message), nullptr, message);
        LogError("the shader \"{}\" can't be compiled: {}", name, message);
    }
    return shader;
}

} // namespace

Program::Program(const ShaderSource& source, std::span<const int> propertyIds, uint32_t uses) {
    // Both shaders get the same defines, since what one hands over the other must declare alike.
    std::string defines = Defines(source, uses);
    std::string surface = defines + std::string(surfaceText);
    for (const ShaderProperty& property : source.properties)
        surface += Declaration(property);
    // Has to follow the declarations: it makes _Color a macro, which would otherwise garble the
    // uniform's own declaration. Inside the macro the name isn't replaced again and still means
    // the uniform. Surface code behind it gets the painted colour without knowing of it.
    if ((uses & JointedGeometry) && source.depth != ShaderDepth::Behind)
        surface += paintText;
    surface += fmt::format("vec4 Surface() {{\n{}\n}}\n{}", source.surface, mainText);
    GLuint vertexShader = Compile(GL_VERTEX_SHADER, defines + std::string(vertexText), source.name);
    GLuint surfaceShader = Compile(GL_FRAGMENT_SHADER, surface, source.name);

    handle = glCreateProgram();
    glAttachShader(handle, vertexShader);
    glAttachShader(handle, surfaceShader);
    glLinkProgram(handle);
    // The program still holds both, so they are only marked here and go when it does.
    glDeleteShader(vertexShader);
    glDeleteShader(surfaceShader);
    GLint done = 0;
    glGetProgramiv(handle, GL_LINK_STATUS, &done);
    if (!done) {
        glDeleteProgram(handle);
        handle = 0;
        return;
    }

    // Gives -1 for a uniform that this program lacks or doesn't use, and setting one at -1 does
    // nothing, so the painter needn't know which of them are there. The copy adds the closing zero
    // that GL needs.
    auto place = [this](std::string_view name) { return glGetUniformLocation(handle, std::string(name).c_str()); };
    model = place("u_model");
    viewProjection = place("u_viewProjection");
    tint = place("u_tint");
    eye = place("u_eye");
    time = place("u_time");
    sunDirection = place("u_sunDirection");
    sunColor = place("u_sunColor");
    ambient = place("u_ambient");
    lightMap = place("u_lightMap");
    lightMapPlace = place("u_lightMapPlace");
    rowsOfEach = place("u_rowsOfEach");
    clip = place("u_clip");
    clipSoftness = place("u_clipSoftness");
    // The block is there just for jointed geometry and for many at once. It reads from binding
    // point 0.
    GLuint rows = glGetUniformBlockIndex(handle, "Rows");
    if (rows != GL_INVALID_INDEX)
        glUniformBlockBinding(handle, rows, 0);

    // Each texture has its own unit, counted in the order of the properties: texture, number,
    // texture get 0, 0 and 1. The number's 0 means nothing. The ids must be in the same order as
    // the properties.
    int unit = 0;
    for (size_t i = 0; i < source.properties.size(); ++i) {
        const ShaderProperty& property = source.properties[i];
        bool isTexture = property.kind == ShaderProperty::Kind::Texture;
        Uniform uniform{propertyIds[i], property.kind, place(property.name),
                        isTexture ? place(std::string(property.name) + "_ST") : -1, isTexture ? unit++ : 0};
        // Properties that the linked program doesn't use are left out, but a texture among them
        // has still used up its unit.
        if (uniform.place >= 0)
            uniforms.push_back(uniform);
    }
}

Program::~Program() {
    // Without a display that draws, there is nothing to call GL for.
    if (handle && Display::Draws())
        glDeleteProgram(handle);
}

} // namespace engine
