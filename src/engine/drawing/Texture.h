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

/// A picture. Its pixels stay readable; rows run from the bottom to the top, as texture coordinates do.
class Texture : public Asset {
public:
    /// Red, green, blue, alpha.
    using Pixel = std::array<uint8_t, 4>;

    Texture(int width, int height, TextureFilter filter = TextureFilter::Bilinear);
    Texture(int width, int height, std::vector<Pixel> pixels, TextureFilter filter = TextureFilter::Bilinear);
    ~Texture() override;

    /// A file's content: png, jpg. None when it can't be read.
    static Ptr<Texture> Decode(std::string_view bytes);

    int Width() const { return _width; }
    int Height() const { return _height; }
    TextureFilter Filter() const { return _filter; }
    void SetFilter(TextureFilter filter);
    /// Whether coordinates beyond 0 to 1 begin again. Otherwise the edge goes on.
    bool IsRepeated() const { return _isRepeated; }
    void SetRepeated(bool repeated);

    std::span<const Pixel> Pixels() const { return _pixels; }
    /// Clear outside the picture.
    base::Color PixelAt(int x, int y) const;
    /// As a whole: width times height pixels; another count is an error.
    void SetPixels(std::vector<Pixel> pixels);
    /// Written in place, then told with MarkChanged.
    std::span<Pixel> Write() { return _pixels; }
    void MarkChanged() { ++_version; }

    /// On the graphics card; null until it is first drawn. Only the drawing asks.
    const std::shared_ptr<GpuTexture>& Gpu() const { return _gpu; }
    void SetGpu(std::shared_ptr<GpuTexture> gpu) const { _gpu = std::move(gpu); }
    uint32_t Version() const { return _version; }

private:
    int _width = 0;
    int _height = 0;
    TextureFilter _filter = TextureFilter::Bilinear;
    bool _isRepeated = false;
    std::vector<Pixel> _pixels;  // none for what only the graphics card writes
    mutable std::shared_ptr<GpuTexture> _gpu;
    uint32_t _version = 0;
};

}  // namespace engine
