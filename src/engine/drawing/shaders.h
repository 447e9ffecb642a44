#pragma once
#include "engine/drawing/Shader.h"
#include <string>

namespace engine {

/// The shaders' sources, with "_Names" as uniforms.
std::string VertexSource();
std::string FragmentSource(Shader shader);

}  // namespace engine
