#include "engine/drawing/Shader.h"

namespace engine {
namespace {

using Type = ShaderProperty::Type;

constexpr base::Color Zero(0, 0, 0, 0);
constexpr base::Color One(1, 0, 0, 0);

constexpr ShaderProperty LitProperties[] = {
    {"_Color", Type::Color},
    {"_StateColor", Type::Color, Zero},  // of a shire: r no mission, g unreachable, b highlighted, a border
    {"_Brightness", Type::Float, One},
    {"_lumin", Type::Float, Zero},  // 1 shows the object as already used
    {"_lightContrib", Type::Float, One},
    {"_Switch", Type::Float, Zero},  // 1 tints it fully with "_SwitchColor"
    {"_SwitchColor", Type::Color, {1, 0.85f, 0.45f, 1}},
    {"_DisolveAmount", Type::Float, Zero},
};
constexpr ShaderProperty MapGroundProperties[] = {
    {"_ShireLookupTex", Type::Texture, Zero},
    {"_Color", Type::Color},
    {"_StateColor", Type::Color, Zero},
    {"_Brightness", Type::Float, One},
};
// The first texture is the main one.
constexpr ShaderProperty PlainProperties[] = {
    {"_MainTex", Type::Texture},
    {"_Color", Type::Color},
    {"_Brightness", Type::Float, One},
    {"_Switch", Type::Float, Zero},
    {"_SwitchColor", Type::Color, {1, 0.85f, 0.45f, 1}},
};
constexpr ShaderProperty GlowProperties[] = {
    {"_MainTex", Type::Texture},
    {"_Color", Type::Color},
    {"_Overbright", Type::Float, Zero},
    {"_WaveSpeed", Type::Float, Zero},  // scrolling speed, in heights of the picture per second
};

constexpr ShaderProperty RampProperties[] = {
    {"_MainTex", Type::Texture},
    {"_Color", Type::Color},
    {"_RampTex", Type::Texture},
};

}  // namespace

std::span<const ShaderProperty> PropertiesOf(Shader shader) {
    switch (shader) {
    case Shader::Lit:
        return std::span(LitProperties).first(std::size(LitProperties) - 1);  // without the last one, "_DisolveAmount"
    case Shader::Dissolve:
        return LitProperties;
    case Shader::MapGround:
        return MapGroundProperties;
    case Shader::MapSea:
        return {};
    case Shader::MapBorder:
        return std::span(MapGroundProperties).first(1);  // only "_ShireLookupTex"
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
