#pragma once
#include "engine/drawing/Shader.h"
#include <string>

namespace engine {

/// GLSL sources of the shaders. Properties of the material are uniforms of the same name.
std::string VertexSource(Shader shader);
/// In a draft, shadows have hard edges.
std::string FragmentSource(Shader shader, bool isDraft = false);
/// Returns whether shadows fall on surfaces with this shader.
bool IsLit(Shader shader);
/// Returns a fragment shader that writes only depth.
std::string DepthOnlySource();

}  // namespace engine
