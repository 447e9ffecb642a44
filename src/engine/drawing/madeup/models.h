#pragma once
#include "base/Ptr.h"
#include <string_view>

namespace engine {

class Mesh;
class Template;

/// Models made up from a name, in the game's own style: what a word of it stands for (a tree, a house, a knight), in
/// its colours.
struct Models {
    /// Whether a name speaks of a model: "models/Archer", "units/Archer".
    static bool IsModel(std::string_view name);
    static Ptr<Mesh> MakeMesh(std::string_view name);
    /// The mesh with its material, and a soft shadow below it.
    static Ptr<Template> MakeModel(std::string_view name);
};

}  // namespace engine
