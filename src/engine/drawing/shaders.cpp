#include "engine/drawing/shaders.h"

namespace engine {
namespace {

constexpr const char* Vertex = R"(#version 300 es
precision highp float;
layout(location = 0) in vec3 a_position;
layout(location = 1) in vec2 a_uv;
layout(location = 2) in vec4 a_color;
layout(location = 3) in vec3 a_normal;
layout(location = 4) in vec4 a_place0; // the columns of the instance's matrix
layout(location = 5) in vec4 a_place1;
layout(location = 6) in vec4 a_place2;
layout(location = 7) in vec4 a_place3;
uniform mat4 u_viewProjection;
out vec3 v_world;
out vec3 v_normal;
out vec2 v_uv;
out vec2 v_local;
out vec4 v_color;
void main() {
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

constexpr const char* Common = R"(#version 300 es
precision highp float;
in vec3 v_world;
in vec3 v_normal;
in vec2 v_uv;
in vec2 v_local;
in vec4 v_color;
out vec4 o_color;
uniform vec3 u_eye;
uniform vec3 u_ambient;
uniform float u_time;
uniform vec4 u_window;
uniform vec2 u_softness;
uniform vec4 u_MainTexPlace; // xy: scale, zw: offset
uniform vec3 u_sun; // the direction towards the sun
uniform mat4 u_toShadows;
uniform float u_shadowPixel; // the size of a shadow map's pixel in the world; 0 disables shadows
uniform highp sampler2DShadow u_shadows;
uniform sampler2D _MainTex;
uniform vec4 _Color;

vec4 surface() {
    return texture(_MainTex, v_uv * u_MainTexPlace.xy + u_MainTexPlace.zw) * v_color * _Color;
}

// Returns the share of the sunlight that isn't blocked by shadows. Their edges are soft.
float sunshine(vec3 normal) {
    if (u_shadowPixel == 0.0)
        return 1.0;
    // The point is moved slightly off the surface, which would otherwise cast shadows on itself.
    vec3 place = (u_toShadows * vec4(v_world + normal * u_shadowPixel * 2.5, 1.0)).xyz;
    vec2 pixel = 0.75 / vec2(textureSize(u_shadows, 0));
    return 0.25 * (texture(u_shadows, place + vec3(-pixel.x, -pixel.y, 0.0)) +
                   texture(u_shadows, place + vec3(pixel.x, -pixel.y, 0.0)) +
                   texture(u_shadows, place + vec3(-pixel.x, pixel.y, 0.0)) +
                   texture(u_shadows, place + vec3(pixel.x, pixel.y, 0.0)));
}

// Lights a surface with a warm sun from the upper left behind the camera, and with ambient light that is cool from
// above and warm from below.
vec3 lit(vec3 color) {
    vec3 normal = normalize(v_normal);
    vec3 toEye = normalize(u_eye - v_world);
    float sun = max(dot(normal, u_sun), 0.0);
    if (sun > 0.0)
        sun *= sunshine(normal);
    vec3 sky = mix(vec3(0.66, 0.62, 0.72), vec3(1.08, 1.14, 1.28), normal.y * 0.5 + 0.5);
    float rim = pow(1.0 - max(dot(normal, toEye), 0.0), 3.0) * max(normal.y * 0.5 + 0.5, 0.0);
    return color * (u_ambient * sky + vec3(0.62, 0.57, 0.46) * sun) + vec3(0.10, 0.12, 0.16) * rim;
}

float grey(vec3 color) { return dot(color, vec3(0.3, 0.59, 0.11)); }

// Applies the state of a shire: r is 1 without a mission, g is 1 if it can't be reached, and b is the highlight.
vec3 withState(vec3 color, vec4 state) {
    color = mix(color, vec3(grey(color)) * vec3(0.92, 0.97, 1.06), state.r * 0.35);
    color = mix(color, vec3(grey(color)) * vec3(0.50, 0.58, 0.72), state.g * 0.80);
    color = mix(color, color * 1.25 + vec3(0.22, 0.17, 0.06), state.b);
    return color;
}

float inWindow() {
    vec2 inside = min(v_local - u_window.xy, u_window.zw - v_local);
    vec2 shown = clamp(inside / u_softness, 0.0, 1.0);
    return shown.x * shown.y;
}
)";

constexpr const char* Lit = R"(
uniform vec4 _StateColor;
uniform float _Brightness;
uniform float _lumin;
uniform float _lightContrib;
uniform float _Switch;
uniform vec4 _SwitchColor;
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
    vec4 color = surface();
    color.rgb = mix(color.rgb, color.rgb * _SwitchColor.rgb * 1.4, _Switch);
    color.rgb = withState(color.rgb, _StateColor);
    color.rgb = mix(color.rgb, vec3(grey(color.rgb)) * vec3(0.62, 0.66, 0.74), _lumin * 0.8);
    vec3 light = lit(color.rgb);
    light = mix(light * 0.45, light, _lightContrib) * _Brightness;
#ifdef DISSOLVE
    float rest = noise(v_world * 7.0) * 0.7 + noise(v_world * 19.0) * 0.3 + 0.02 - _DisolveAmount;
    if (rest < 0.0)
        discard;
    light += vec3(1.0, 0.55, 0.15) * smoothstep(0.09, 0.0, rest) * step(0.001, _DisolveAmount);
#endif
    o_color = vec4(light, color.a);
}
)";

// The ground of the world map. The vertices have the colour of the land, and the x of their texture coordinate is the
// shire's place in the look-up texture.
constexpr const char* MapGround = R"(
uniform sampler2D _ShireLookupTex;
uniform vec4 _StateColor;
uniform float _Brightness;
uniform float _SeaLevel;

// A moving pattern of waves, from -1 to 1.
float ripple(vec2 p, float speed) {
    return sin(p.x + 1.7 * sin(p.y * 0.8 + u_time * speed)) * sin(p.y * 1.3 + 1.3 * sin(p.x * 0.6 - u_time * speed));
}

vec3 water(float depth) {
    vec3 color = mix(vec3(0.42, 0.80, 0.82), vec3(0.13, 0.42, 0.64), smoothstep(0.0, 0.19, depth));
    color += 0.018 * ripple(v_world.xz * 1.1, 0.2) + 0.07 * smoothstep(0.86, 0.97, ripple(v_world.xz * vec2(3.7, 9.0), 0.6));
    float surf = 0.016 + 0.006 * ripple(v_world.xz * 4.0, 1.2);
    return mix(color, vec3(0.95, 0.99, 1.0), 0.85 * (1.0 - smoothstep(surf * 0.6, surf, depth)));
}

void main() {
    vec4 state = max(texture(_ShireLookupTex, vec2(v_uv.x, 0.5)), _StateColor);
    if (v_uv.y > 1.5) {
        if (state.a < 0.25)
            discard;
        o_color = v_color;
        return;
    }
    if (v_world.y < _SeaLevel) {
        o_color = vec4(water(_SeaLevel - v_world.y), 1.0);
        return;
    }

    // Free land has its own colours, the enemy's land looks scorched, and unknown land is covered in mist.
    vec4 color = texture(_MainTex, v_world.xz * 0.25 * u_MainTexPlace.xy + u_MainTexPlace.zw) * v_color * _Color;
    float hostile = 1.0 - state.r;
    float unknown = state.r * state.g;
    color.rgb = mix(color.rgb, grey(color.rgb) * vec3(1.3, 0.66, 0.48), hostile * 0.62);
    color.rgb = mix(color.rgb, vec3(0.85, 0.1, 0.06), hostile * 0.7 * smoothstep(0.78, 1.0, v_uv.y));
    color.rgb = mix(color.rgb, grey(color.rgb) * vec3(0.72, 0.56, 0.58), hostile * state.g * 0.85);
    color.rgb *= 1.0 - (0.3 - 0.2 * unknown) * smoothstep(0.965, 0.985, v_uv.y);
    vec3 light = lit(color.rgb) * _Brightness;
    vec3 mist = mix(vec3(0.36, 0.41, 0.52), vec3(0.74, 0.78, 0.86), grey(light));
    light = mix(light, mist, unknown * (0.74 + 0.1 * ripple(v_world.xz * 1.4, 0.15)));
    o_color = vec4(mix(light, light * 1.2 + vec3(0.22, 0.17, 0.04), state.b), color.a);
}
)";

constexpr const char* PlainSource = R"(
uniform float _Brightness;
uniform float _Switch;
uniform vec4 _SwitchColor;
void main() {
    vec4 color = surface();
    color.rgb = mix(color.rgb, color.rgb * _SwitchColor.rgb * 1.4, _Switch) * _Brightness;
    o_color = vec4(color.rgb, color.a * inWindow());
}
)";

constexpr const char* GlowSource = R"(
uniform float _Overbright;
uniform float _WaveSpeed;
void main() {
    vec2 uv = v_uv * u_MainTexPlace.xy + u_MainTexPlace.zw + vec2(0.0, u_time * _WaveSpeed);
    vec4 color = texture(_MainTex, uv) * v_color * _Color;
    color.rgb *= 1.0 + _Overbright;
    color.a *= inWindow();
#ifdef GLOW
    // Bright particles add their light to the background, dark ones cover it.
    float cover = mix(1.0, 0.45, smoothstep(0.7, 1.0, max(color.r, max(color.g, color.b))));
    o_color = vec4(color.rgb * color.a, color.a * cover);
#else
    o_color = color;
#endif
}
)";

constexpr const char* ColorRamp = R"(
uniform sampler2D _RampTex;
void main() {
    vec4 color = surface();
    vec3 place = color.rgb * 0.996 + 0.002;
    o_color = vec4(texture(_RampTex, vec2(place.r, 0.5)).r, texture(_RampTex, vec2(place.g, 0.5)).g,
                   texture(_RampTex, vec2(place.b, 0.5)).b, color.a);
}
)";

}  // namespace

std::string VertexSource() { return Vertex; }

std::string DepthOnlySource(Shader shader) {
    // The border of a province is flat on the ground and casts no shadow.
    const char* body = shader == Shader::MapGround ? "if (v_uv.y > 1.5) discard;" : "";
    return std::string("#version 300 es\nprecision highp float;\nin vec2 v_uv;\nvoid main() { ") + body + " }\n";
}

std::string FragmentSource(Shader shader) {
    std::string source = Common;
    switch (shader) {
    case Shader::Dissolve:
        return source + "#define DISSOLVE\n" + Lit;
    case Shader::Lit:
        return source + Lit;
    case Shader::MapGround:
        return source + MapGround;
    case Shader::Particle:
        return source + "#define GLOW\n" + GlowSource;
    case Shader::UI:
        return source + GlowSource;
    case Shader::ColorRamp:
        return source + ColorRamp;
    case Shader::Unlit:
    case Shader::Line:
        break;
    }
    return source + PlainSource;
}

}  // namespace engine
