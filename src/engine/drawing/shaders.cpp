#include "engine/drawing/shaders.h"

namespace engine {
namespace {

constexpr const char* Version = "#version 300 es\nprecision highp float;\n";

constexpr const char* Vertex = R"(
layout(location = 0) in vec3 a_position;
layout(location = 1) in vec2 a_uv;
layout(location = 2) in vec4 a_color;
layout(location = 3) in vec3 a_normal;
layout(location = 4) in vec4 a_place0; // the columns of the instance's matrix
layout(location = 5) in vec4 a_place1;
layout(location = 6) in vec4 a_place2;
layout(location = 7) in vec4 a_place3;
uniform mat4 u_viewProjection;
invariant gl_Position; // land and sea meet at the shore, but have shaders of their own
out vec3 v_world;
out vec3 v_normal;
out vec2 v_uv;
out vec2 v_local;
out vec4 v_color;

void setPlace() {
    mat4 place = mat4(a_place0, a_place1, a_place2, a_place3);
    vec4 world = place * vec4(a_position, 1.0);
    gl_Position = u_viewProjection * world;
    v_world = world.xyz;
    v_normal = mat3(place) * a_normal;
    v_uv = a_uv;
    v_local = a_position.xy;
    v_color = a_color;
}
)";

constexpr const char* PlainVertex = R"(
void main() { setPlace(); }
)";

constexpr const char* FlatVertex = R"(
uniform vec4 u_MainTexPlace; // xy: scale, zw: offset
uniform vec4 _Color;
void setLook() {
    setPlace();
    v_uv = a_uv * u_MainTexPlace.xy + u_MainTexPlace.zw;
    v_color = a_color * _Color;
}
)";

constexpr const char* SwitchedVertex = R"(
uniform float _Brightness;
uniform float _Switch;
uniform vec4 _SwitchColor;
void main() {
    setLook();
    v_color.rgb *= mix(vec3(1.0), _SwitchColor.rgb * 1.4, _Switch) * _Brightness;
}
)";

constexpr const char* GlowVertex = R"(
uniform float u_time;
uniform float _Overbright;
uniform float _WaveSpeed;
void main() {
    setLook();
    v_uv.y += u_time * _WaveSpeed;
    v_color.rgb *= 1.0 + _Overbright;
}
)";

// Lights a surface with a warm sun from the upper left behind the camera, and with ambient light that is cool from
// above and warm from below. All of it but the shadows is computed for the corners of a triangle only, because without
// a graphics card each operation for each pixel counts.
constexpr const char* LitVertex = R"(
uniform vec4 _Color;
uniform vec4 _StateColor;
uniform float _Brightness;
uniform vec3 u_eye;
uniform vec3 u_ambient;
uniform vec3 u_sun; // the direction towards the sun
uniform mat4 u_toShadows;
uniform float u_shadowPixel;
out vec3 v_sky;    // the ambient light
out float v_sun;   // the sunlight, unless a shadow blocks it
out float v_rim;   // the light on edges
out vec3 v_shadow; // the place in the shadow map

float grey(vec3 color) { return dot(color, vec3(0.3, 0.59, 0.11)); }

void light(float brightness) {
    vec3 normal = normalize(v_normal);
    float up = normal.y * 0.5 + 0.5;
    float edge = 1.0 - max(dot(normal, normalize(u_eye - v_world)), 0.0);
    v_sky = brightness * u_ambient * mix(vec3(0.66, 0.62, 0.72), vec3(1.08, 1.14, 1.28), up);
    v_sun = brightness * max(dot(normal, u_sun), 0.0);
    v_rim = brightness * edge * edge * edge * up;
    // The point is moved slightly off the surface, which would otherwise cast shadows on itself.
    v_shadow = (u_toShadows * vec4(v_world + normal * u_shadowPixel * 2.5, 1.0)).xyz;
}
)";

constexpr const char* ModelVertex = R"(
uniform float _lumin;
uniform float _lightContrib;
uniform float _Switch;
uniform vec4 _SwitchColor;

void main() {
    setPlace();
    light(mix(0.45, 1.0, _lightContrib) * _Brightness);
    vec3 color = a_color.rgb * _Color.rgb;
    color *= mix(vec3(1.0), _SwitchColor.rgb * 1.4, _Switch);
    // The state of a shire: r is 1 without a mission, g is 1 if it can't be reached, and b is the highlight.
    color = mix(color, grey(color) * vec3(0.92, 0.97, 1.06), _StateColor.r * 0.35);
    color = mix(color, grey(color) * vec3(0.50, 0.58, 0.72), _StateColor.g * 0.80);
    color = mix(color, color * 1.25 + vec3(0.22, 0.17, 0.06), _StateColor.b);
    color = mix(color, grey(color) * vec3(0.62, 0.66, 0.74), _lumin * 0.8);
    v_color = vec4(color, a_color.a * _Color.a);
}
)";

// The ground of the world map. The vertices have the colour of the land, and the x of their texture coordinate is the
// shire's place in the look-up texture.
constexpr const char* MapGroundVertex = R"(
uniform sampler2D _ShireLookupTex;
uniform float u_wavesTime;
out float v_mist;
flat out vec4 v_border; // the colour of a border, and how much it covers
flat out float v_line;  // how dark the line along a border is
flat out float v_highlight;

float ripple(vec2 p, float speed) {
    float time = u_wavesTime * speed;
    return sin(p.x + 1.7 * sin(p.y * 0.8 + time)) * sin(p.y * 1.3 + 1.3 * sin(p.x * 0.6 - time));
}

void main() {
    setPlace();
    light(_Brightness);
    // Free land has its own colours, the enemy's land looks scorched, and unknown land is covered in mist.
    vec4 state = max(textureLod(_ShireLookupTex, vec2(a_uv.x, 0.5), 0.0), _StateColor);
    float hostile = 1.0 - state.r;
    float unknown = state.r * state.g;
    float barred = hostile * state.g * 0.85;
    vec3 color = a_color.rgb * _Color.rgb;
    color = mix(color, grey(color) * vec3(1.3, 0.66, 0.48), hostile * 0.62);
    v_color = vec4(mix(color, grey(color) * vec3(0.72, 0.56, 0.58), barred), 1.0);
    vec3 red = vec3(0.85, 0.1, 0.06);
    v_border = vec4(mix(red, grey(red) * vec3(0.72, 0.56, 0.58), barred), hostile * 0.7);
    v_line = 0.3 - 0.2 * unknown;
    v_mist = unknown * (0.74 + 0.1 * ripple(v_world.xz * 1.4, 0.15));
    v_highlight = state.b;
}
)";

// The border of a province, which is visible only while its pixel in the look-up texture has alpha.
constexpr const char* MapBorderVertex = R"(
uniform sampler2D _ShireLookupTex;
void main() {
    setPlace();
    if (textureLod(_ShireLookupTex, vec2(a_uv.x, 0.5), 0.0).a < 0.25)
        gl_Position = vec4(0.0, 0.0, 2.0, 1.0); // out of sight
}
)";

constexpr const char* Common = R"(
in vec3 v_world;
in vec2 v_uv;
in vec4 v_color;
out vec4 o_color;
uniform sampler2D _MainTex;
)";

constexpr const char* Lit = R"(
in vec3 v_sky;
in float v_sun;
in float v_rim;
in vec3 v_shadow;
uniform float u_shadowPixel; // the size of a shadow map's pixel in the world; 0 disables shadows
uniform highp sampler2DShadow u_shadows;

// Returns the share of the sunlight that isn't blocked by shadows. Their edges are soft.
float sunshine() {
    if (u_shadowPixel == 0.0)
        return 1.0;
#ifdef DRAFT
    return texture(u_shadows, v_shadow);
#else
    vec2 pixel = 0.75 / vec2(textureSize(u_shadows, 0));
    return 0.25 * (texture(u_shadows, v_shadow + vec3(-pixel.x, -pixel.y, 0.0)) +
                   texture(u_shadows, v_shadow + vec3(pixel.x, -pixel.y, 0.0)) +
                   texture(u_shadows, v_shadow + vec3(-pixel.x, pixel.y, 0.0)) +
                   texture(u_shadows, v_shadow + vec3(pixel.x, pixel.y, 0.0)));
#endif
}

vec3 lit(vec3 color) {
    return color * (v_sky + vec3(0.62, 0.57, 0.46) * (v_sun * sunshine())) + vec3(0.10, 0.12, 0.16) * v_rim;
}
)";

constexpr const char* Model = R"(
void main() { o_color = vec4(lit(v_color.rgb), v_color.a); }
)";

constexpr const char* Dissolving = R"(
uniform float _DisolveAmount;

float noise(vec3 p) {
    vec3 i = floor(p);
    vec3 f = fract(p);
    f = f * f * (3.0 - 2.0 * f);
    vec4 corner = vec4(0.0, 157.0, 113.0, 270.0) + dot(i, vec3(1.0, 157.0, 113.0));
    vec4 a = fract(sin(corner) * 43758.5);
    vec4 b = fract(sin(corner + 1.0) * 43758.5);
    vec4 x = mix(a, b, f.x);
    vec2 y = mix(x.xz, x.yw, f.y);
    return mix(y.x, y.y, f.z);
}

void main() {
    float rest = noise(v_world * 7.0) * 0.7 + noise(v_world * 19.0) * 0.3 + 0.02 - _DisolveAmount;
    if (rest < 0.0)
        discard;
    vec3 glow = vec3(1.0, 0.55, 0.15) * smoothstep(0.09, 0.0, rest) * step(0.001, _DisolveAmount);
    o_color = vec4(lit(v_color.rgb) + glow, v_color.a);
}
)";

constexpr const char* MapGround = R"(
in float v_mist;
flat in vec4 v_border;
flat in float v_line;
flat in float v_highlight;

void main() {
    vec3 color = mix(v_color.rgb, v_border.rgb, v_border.a * smoothstep(0.78, 1.0, v_uv.y));
    color *= 1.0 - v_line * smoothstep(0.965, 0.985, v_uv.y);
    vec3 light = lit(color);
    float grey = dot(light, vec3(0.3, 0.59, 0.11));
    light = mix(light, mix(vec3(0.36, 0.41, 0.52), vec3(0.74, 0.78, 0.86), grey), v_mist);
    o_color = vec4(mix(light, light * 1.2 + vec3(0.22, 0.17, 0.04), v_highlight), 1.0);
}
)";

constexpr const char* MapSea = R"(
uniform float u_wavesTime;

// The sine of x, within a thousandth, in a third of the time.
float wave(float x) {
    float turn = fract(x * 0.15915494 + 0.5) * 2.0 - 1.0;
    float bow = 4.0 * turn * (1.0 - abs(turn));
    return bow * (0.775 + 0.225 * abs(bow));
}

// A moving pattern of waves, from -1 to 1.
float ripple(vec2 p, float speed) {
    return wave(p.x + 1.7 * wave(p.y * 0.8 + u_wavesTime * speed)) *
           wave(p.y * 1.3 + 1.3 * wave(p.x * 0.6 - u_wavesTime * speed));
}

void main() {
    float depth = -v_world.y;
    vec3 color = mix(vec3(0.42, 0.80, 0.82), vec3(0.13, 0.42, 0.64), smoothstep(0.0, 0.19, depth));
    color += 0.018 * ripple(v_world.xz * 1.1, 0.2) + 0.07 * smoothstep(0.86, 0.97, ripple(v_world.xz * vec2(3.7, 9.0), 0.6));
    float surf = 0.016 + 0.006 * ripple(v_world.xz * 4.0, 1.2);
    o_color = vec4(mix(color, vec3(0.95, 0.99, 1.0), 0.85 * (1.0 - smoothstep(surf * 0.6, surf, depth))), 1.0);
}
)";

constexpr const char* MapBorder = R"(
void main() { o_color = v_color; }
)";

constexpr const char* Flat = R"(
#ifdef WINDOW
in vec2 v_local;
uniform vec4 u_window;
uniform vec2 u_softness;
#endif
void main() {
    vec4 color = texture(_MainTex, v_uv) * v_color;
#ifdef WINDOW
    vec2 inside = min(v_local - u_window.xy, u_window.zw - v_local);
    vec2 shown = clamp(inside / u_softness, 0.0, 1.0);
    color.a *= shown.x * shown.y;
#endif
#ifdef GLOW
    // Bright particles add their light to the background, dark ones cover it.
    float cover = mix(1.0, 0.45, smoothstep(0.7, 1.0, max(color.r, max(color.g, color.b))));
    color = vec4(color.rgb * color.a, color.a * cover);
#endif
    o_color = color;
}
)";

constexpr const char* ColorRamp = R"(
uniform sampler2D _RampTex;
void main() {
    vec4 color = texture(_MainTex, v_uv) * v_color;
    vec3 place = color.rgb * 0.996 + 0.002;
    o_color = vec4(texture(_RampTex, vec2(place.r, 0.5)).r, texture(_RampTex, vec2(place.g, 0.5)).g,
                   texture(_RampTex, vec2(place.b, 0.5)).b, color.a);
}
)";

}  // namespace

std::string VertexSource(Shader shader) {
    const std::string source = std::string(Version) + Vertex;
    switch (shader) {
    case Shader::Lit:
    case Shader::Dissolve:
        return source + LitVertex + ModelVertex;
    case Shader::MapGround:
        return source + LitVertex + MapGroundVertex;
    case Shader::MapBorder:
        return source + MapBorderVertex;
    case Shader::Unlit:
    case Shader::Line:
        return source + FlatVertex + SwitchedVertex;
    case Shader::Particle:
    case Shader::UI:
        return source + FlatVertex + GlowVertex;
    case Shader::ColorRamp:
    case Shader::MapSea:
        break;
    }
    return source + PlainVertex;
}

std::string DepthOnlySource() { return std::string(Version) + "void main() {}\n"; }

bool IsLit(Shader shader) { return shader == Shader::Lit || shader == Shader::Dissolve || shader == Shader::MapGround; }

std::string FragmentSource(Shader shader, std::string_view variant) {
    std::string source = Version;
    if (!variant.empty()) source += "#define " + std::string(variant) + "\n";
    source += Common;
    switch (shader) {
    case Shader::Dissolve:
        return source + Lit + Dissolving;
    case Shader::Lit:
        return source + Lit + Model;
    case Shader::MapGround:
        return source + Lit + MapGround;
    case Shader::MapSea:
        return source + MapSea;
    case Shader::MapBorder:
        return source + MapBorder;
    case Shader::Particle:
        return source + "#define GLOW\n" + Flat;
    case Shader::ColorRamp:
        return source + ColorRamp;
    case Shader::Unlit:
    case Shader::Line:
    case Shader::UI:
        break;
    }
    return source + Flat;
}

}  // namespace engine
