#pragma once
#include "engine/drawing/Shader.h"
#include <string>

namespace engine {

/// GLSL sources of the shaders. Properties of the material are uniforms of the same name.
std::string VertexSource(Shader shader);
/// Variants are "DRAFT", in which shadows have hard edges, and "WINDOW", which shows flat things through a window.
std::string FragmentSource(Shader shader, std::string_view variant = {});
/// Returns whether shadows fall on surfaces with this shader.
bool IsLit(Shader shader);
/// Those without any light, which the UI uses.
inline constexpr Shader FlatShaders[] = {Shader::Unlit, Shader::Particle, Shader::Line, Shader::UI};
/// Returns a fragment shader that writes only depth.
std::string DepthOnlySource();

}  // namespace engine
