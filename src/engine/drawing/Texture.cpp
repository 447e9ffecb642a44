#include "engine/drawing/Texture.h"
#include "base/GameError.h"
#include "engine/drawing/Gpu.h"
#include "engine/drawing/RenderTexture.h"
#include <SDL2/SDL_image.h>
#include <atomic>

namespace engine {
namespace {

constexpr int Largest = 8192;

int Checked(int size) {
    if (size < 1 || size > Largest)
        throw GameError("a texture can't be " + std::to_string(size) + " pixels wide or high");
    return size;
}

/// Far from that of any other texture, so that a new one isn't taken for an old one that lay at its address.
uint32_t FirstVersion() {
    constexpr uint32_t MostChanges = 1 << 12;
    static std::atomic<uint32_t> latest;
    return latest += MostChanges;
}

}  // namespace

Texture::Texture(int width, int height, TextureFilter filter)
    : Texture(width, height, std::vector<Pixel>(static_cast<size_t>(Checked(width)) * Checked(height)), filter) {}

Texture::Texture(int width, int height, std::vector<Pixel> pixels, TextureFilter filter)
    : _width(Checked(width)), _height(Checked(height)), _filter(filter), _version(FirstVersion()) {
    if (!pixels.empty()) SetPixels(std::move(pixels));
}

Texture::~Texture() = default;

Ptr<Texture> Texture::Decode(std::string_view bytes) {
    SDL_Surface* loaded = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
    SDL_Surface* surface = loaded ? SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_RGBA32, 0) : nullptr;
    SDL_FreeSurface(loaded);
    if (!surface) return nullptr;
    Ptr<Texture> texture;
    if (surface->w <= Largest && surface->h <= Largest && surface->w > 0 && surface->h > 0) {
        std::vector<Pixel> pixels(static_cast<size_t>(surface->w) * surface->h);
        for (int y = 0; y < surface->h; ++y)
            std::memcpy(&pixels[static_cast<size_t>(surface->h - 1 - y) * surface->w],
                        static_cast<const char*>(surface->pixels) + static_cast<ptrdiff_t>(y) * surface->pitch,
                        static_cast<size_t>(surface->w) * sizeof(Pixel));
        texture = Make<Texture>(surface->w, surface->h, std::move(pixels));
    }
    SDL_FreeSurface(surface);
    return texture;
}

void Texture::SetFilter(TextureFilter filter) {
    _filter = filter;
    _gpu = nullptr;
}

void Texture::SetRepeated(bool repeated) {
    _isRepeated = repeated;
    _gpu = nullptr;
}

base::Color Texture::PixelAt(int x, int y) const {
    if (x < 0 || y < 0 || x >= _width || y >= _height || _pixels.empty()) return base::Color::Clear;
    const Pixel& pixel = _pixels[static_cast<size_t>(y) * _width + x];
    return base::Color::FromBytes(pixel[0], pixel[1], pixel[2], pixel[3]);
}

void Texture::SetPixels(std::vector<Pixel> pixels) {
    if (pixels.size() != static_cast<size_t>(_width) * _height)
        throw GameError("a texture of " + std::to_string(_width) + " x " + std::to_string(_height) + " can't take " +
                        std::to_string(pixels.size()) + " pixels");
    _pixels = std::move(pixels);
    MarkChanged();
}

RenderTexture::RenderTexture(int width, int height, TextureFilter filter) : Texture(width, height, {}, filter) {}

}  // namespace engine
