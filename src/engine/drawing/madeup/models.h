#pragma once
#include "base/Ptr.h"
#include <string_view>

namespace engine {

class Mesh;
class Template;

/// Makes up models from their names. The table of looks names the shape; without a row, a word of the name decides,
/// such as "tree", "house" or "knight".
struct Models {
    /// Whether the path is that of a model, such as "models/Archer" or "units/Archer".
    static bool IsModel(std::string_view name);
    /// Whether the name stands for a figure. That is so for all names without another shape.
    static bool IsFigure(std::string_view name);
    /// The name "models/Shadow" gives a round soft shadow of radius 1.
    static Ptr<Mesh> MakeMesh(std::string_view name);
    /// Makes an object with the mesh, its material and a soft shadow on the ground.
    static Ptr<Template> MakeModel(std::string_view name);
};

}  // namespace engine
