#pragma once
#include "base/Ptr.h"
#include <string_view>

namespace engine {

class Mesh;
class Template;

/// Models made up from a name: the shape that the table of looks has for it, else what a word of it stands for (a tree,
/// a house, a knight).
struct Models {
    /// Whether a name speaks of a model: "models/Archer", "units/Archer".
    static bool IsModel(std::string_view name);
    /// Whatever has no other shape is one.
    static bool IsFigure(std::string_view name);
    /// "models/Shadow" is a soft shadow of radius 1.
    static Ptr<Mesh> MakeMesh(std::string_view name);
    /// The mesh with its material, and a soft shadow below it.
    static Ptr<Template> MakeModel(std::string_view name);
};

}  // namespace engine
