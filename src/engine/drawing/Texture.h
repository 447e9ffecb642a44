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
    /// For a large texture that was made without pixels and fills up from the bottom: gives it at least this many rows.
    /// Rows above them cost neither time nor memory, and must not be drawn.
    void GrowTo(int rows, Pixel background);
    /// The height, unless it still grows or only the graphics card writes it.
    int FilledRows() const { return static_cast<int>(_pixels.size() / static_cast<size_t>(_width)); }
    /// Written in place, then told with MarkChanged.
    std::span<Pixel> Write() { return _pixels; }
    void MarkChanged() { MarkChanged(0, _height); }
    /// Some rows alone, for large textures that grow.
    void MarkChanged(int firstRow, int rows);

    /// On the graphics card; null until it is first drawn. Only the drawing asks.
    const std::shared_ptr<GpuTexture>& Gpu() const { return _gpu; }
    void SetGpu(std::shared_ptr<GpuTexture> gpu) const { _gpu = std::move(gpu); }
    uint32_t Version() const { return _version; }
    /// First and end since the last call.
    std::pair<int, int> TakeChangedRows() const;

private:
    int _width = 0;
    int _height = 0;
    TextureFilter _filter = TextureFilter::Bilinear;
    bool _isRepeated = false;
    std::vector<Pixel> _pixels;  // none for what only the graphics card writes
    mutable std::shared_ptr<GpuTexture> _gpu;
    uint32_t _version = 0;
    mutable int _firstChanged = 0;
    mutable int _endChanged = 0;
};

}  // namespace engine
