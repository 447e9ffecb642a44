#include "engine/drawing/Shader.h"

namespace engine {
namespace {

using enum ShaderProperty::Type;

constexpr base::Color Zero(0, 0, 0, 0);
constexpr base::Color One(1, 0, 0, 0);

// Order counts: the first texture is the main one.
constexpr ShaderProperty LitProperties[] = {
    {"_MainTex", Texture},
    {"_Color", Color},
    {"_StateColor", Color, Zero},  // of a shire: r no mission, g unreachable, b highlight, a border
    {"_Brightness", Float, One},
    {"_lumin", Float, Zero},  // 1: the look of what has been used
    {"_lightContrib", Float, One},
    {"_Switch", Float, Zero},  // from "_Color" to "_SwitchColor"
    {"_SwitchColor", Color, {1, 0.85f, 0.45f, 1}},
    {"_DisolveAmount", Float, Zero},
};
constexpr ShaderProperty MapGroundProperties[] = {
    {"_MainTex", Texture},        {"_Color", Color},           {"_ShireLookupTex", Texture, Zero},
    {"_StateColor", Color, Zero}, {"_Brightness", Float, One},
};
constexpr ShaderProperty PlainProperties[] = {
    {"_MainTex", Texture},
    {"_Color", Color},
    {"_Brightness", Float, One},
    {"_Switch", Float, Zero},
    {"_SwitchColor", Color, {1, 0.85f, 0.45f, 1}},
};
constexpr ShaderProperty GlowProperties[] = {
    {"_MainTex", Texture},
    {"_Color", Color},
    {"_Overbright", Float, Zero},
    {"_WaveSpeed", Float, Zero},  // heights of the picture a second
};

constexpr ShaderProperty RampProperties[] = {
    {"_MainTex", Texture},
    {"_Color", Color},
    {"_RampTex", Texture},
};

}  // namespace

std::span<const ShaderProperty> PropertiesOf(Shader shader) {
    switch (shader) {
    case Shader::Lit:
        return std::span(LitProperties).first(std::size(LitProperties) - 1);  // all but dissolving
    case Shader::Dissolve:
        return LitProperties;
    case Shader::MapGround:
        return MapGroundProperties;
    case Shader::Unlit:
    case Shader::Line:
        return PlainProperties;
    case Shader::Particle:
    case Shader::UI:
        return GlowProperties;
    case Shader::ColorRamp:
        return RampProperties;
    }
    return PlainProperties;
}

int RenderQueueOf(Shader shader) {
    return shader == Shader::Particle || shader == Shader::Line || shader == Shader::UI ? 3000 : 2000;
}

}  // namespace engine
