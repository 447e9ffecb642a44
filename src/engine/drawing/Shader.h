#pragma once
#include "base/Color.h"
#include "base/enums.h"
#include "engine/drawing/NameHash.h"
#include <span>

namespace engine {

/// The ways to draw a surface. Each has its own set of properties.
enum class Shader {
    Lit,  // lit by the sun and the ambient colour
    Unlit,
    /// The land of the world map, tinted by a look-up texture with one pixel for each shire. In the mesh, u is the
    /// centre of the shire's pixel, and v runs from 0 inside a shire to 1 on its border. The vertex colours are those
    /// of the land.
    MapGround,
    MapSea,     // the water of the world map, whose surface is at the height 0. The mesh is its bottom
    MapBorder,  // a border on the world map, which can be seen while its pixel in the look-up texture has alpha
    Dissolve,   // lit, and dissolves as "_DisolveAmount" grows
    Particle,   // transparent, brightened by "_Overbright"
    Line,
    UI,
    ColorRamp,  // for the finished picture: maps each colour channel through a ramp
};
ENUM_NAMES(Shader, Lit, Unlit, MapGround, MapSea, MapBorder, Dissolve, Particle, Line, UI, ColorRamp)

struct ShaderProperty {
    enum class Type { Float, Color, Texture };

    std::string_view name;  // "_Color"
    Type type = Type::Float;
    base::Color initial;  // a float is stored in r; for a texture, white or transparent
};

/// The properties in the order in which a material stores them.
std::span<const ShaderProperty> PropertiesOf(Shader shader);
/// The default queue: 2000 for opaque shaders, 3000 for transparent ones.
int RenderQueueOf(Shader shader);

}  // namespace engine
