#pragma once
#include "base/Color.h"
#include "base/Ptr.h"
#include "base/enums.h"
#include "engine/scene/Object.h"
#include <array>
#include <span>
#include <vector>

namespace engine {

enum class TextureFilter { Nearest, Bilinear };
ENUM_NAMES(TextureFilter, Nearest, Bilinear)

struct GpuTexture;

/// A picture whose pixels stay readable. The bottom row comes first, as in texture coordinates.
class Texture : public Asset {
public:
    /// Red, green, blue, alpha.
    using Pixel = std::array<uint8_t, 4>;

    Texture(int width, int height, TextureFilter filter = TextureFilter::Bilinear);
    Texture(int width, int height, std::vector<Pixel> pixels, TextureFilter filter = TextureFilter::Bilinear);
    ~Texture() override;

    /// Reads the content of a PNG or JPEG file. Returns null if that fails.
    static Ptr<Texture> Decode(std::string_view bytes);

    int Width() const { return _width; }
    int Height() const { return _height; }
    TextureFilter Filter() const { return _filter; }
    void SetFilter(TextureFilter filter);
    /// Whether the picture repeats outside the coordinates 0 to 1. Otherwise its edge continues.
    bool IsRepeated() const { return _isRepeated; }
    void SetRepeated(bool repeated);

    std::span<const Pixel> Pixels() const { return _pixels; }
    /// Returns a transparent colour outside the picture.
    base::Color PixelAt(int x, int y) const;
    /// Replaces all pixels. Throws if their number isn't width times height.
    void SetPixels(std::vector<Pixel> pixels);
    /// Gives access to the pixels. Call MarkChanged after writing to them.
    std::span<Pixel> Write() { return _pixels; }
    void MarkChanged() { ++_version; }

    /// The copy on the graphics card, for the drawing code. Null until the texture is first drawn.
    const std::shared_ptr<GpuTexture>& Gpu() const { return _gpu; }
    void SetGpu(std::shared_ptr<GpuTexture> gpu) const { _gpu = std::move(gpu); }
    uint32_t Version() const { return _version; }

private:
    int _width = 0;
    int _height = 0;
    TextureFilter _filter = TextureFilter::Bilinear;
    bool _isRepeated = false;
    std::vector<Pixel> _pixels;  // empty if only the graphics card writes to the texture
    mutable std::shared_ptr<GpuTexture> _gpu;
    uint32_t _version = 0;
};

}  // namespace engine
