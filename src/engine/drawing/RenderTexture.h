#pragma once
#include "engine/drawing/Texture.h"

namespace engine {

/// A texture that cameras can draw into. It has its own depth buffer.
class RenderTexture final : public Texture {
public:
    RenderTexture(int width, int height, TextureFilter filter = TextureFilter::Bilinear);
};

}  // namespace engine
