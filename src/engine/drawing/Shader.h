#pragma once
#include "base/Color.h"
#include "base/enums.h"
#include "engine/drawing/NameHash.h"
#include <span>

namespace engine {

/// The ways to draw a surface. Each reads its own set of properties.
enum class Shader {
    Lit,  // sun and ambient light
    Unlit,
    /// The world map, tinted by a look-up texture with a pixel for each shire. In the mesh, u is the middle of the
    /// shire's pixel, v runs from 0 inside a shire to 1 on its border, and the land has its colours in the corners.
    /// A v of 2 marks a province's border. What lies below "_SeaLevel" is drawn as water.
    MapGround,
    Dissolve,  // lit, and eaten away by "_DisolveAmount"
    Particle,  // see-through, brightened by "_Overbright"
    Line,
    UI,
    ColorRamp,  // what has been drawn, through a ramp for each channel
};
ENUM_NAMES(Shader, Lit, Unlit, MapGround, Dissolve, Particle, Line, UI, ColorRamp)

struct ShaderProperty {
    enum class Type { Float, Color, Texture };

    std::string_view name;  // "_Color"
    Type type = Type::Float;
    base::Color initial;  // a float's value stands in r; a texture is white or clear
};

/// In the order of their places in a material.
std::span<const ShaderProperty> PropertiesOf(Shader shader);
/// Opaque things are drawn from 2000 on, see-through ones from 3000 on.
int RenderQueueOf(Shader shader);

}  // namespace engine
