#pragma once
#include "engine/drawing/Shader.h"
#include <string>

namespace engine {

/// The shaders' sources, with "_Names" as uniforms.
std::string VertexSource();
std::string FragmentSource(Shader shader);
/// For a surface that is drawn with this shader: writes its depth and no colour.
std::string DepthOnlySource(Shader shader);

}  // namespace engine
