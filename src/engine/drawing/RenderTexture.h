#pragma once
#include "engine/drawing/Texture.h"

namespace engine {

/// A picture that cameras draw into. It has a depth of its own.
class RenderTexture final : public Texture {
public:
    RenderTexture(int width, int height, TextureFilter filter = TextureFilter::Bilinear);
};

}  // namespace engine
