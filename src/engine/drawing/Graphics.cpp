#include "engine/drawing/Graphics.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/Mesh.h"
#include "engine/drawing/RenderTexture.h"
#include "engine/drawing/Window.h"
#include <SDL2/SDL_image.h>
#include <epoxy/gl.h>

namespace engine {

int Graphics::ScreenWidth() { return Window::Current().Width(); }

int Graphics::ScreenHeight() { return Window::Current().Height(); }

void Graphics::DrawMesh(Mesh& mesh, const Matrix& matrix, Material& material, int layer) {
    Drawing::Current().DrawLater(mesh, matrix, material, layer);
}

void Graphics::Copy(Texture& source, RenderTexture& target, Material* material) {
    Drawing::Current().Copy(source, target, material);
}

Ptr<Texture> Graphics::ReadPixels(const RenderTexture& source) {
    const int width = source.Width(), height = source.Height();
    std::vector<Texture::Pixel> pixels(static_cast<size_t>(width) * height);
    if (Window::Current().CanDraw()) {
        const InDriver driver;
        glBindFramebuffer(GL_FRAMEBUFFER, Gpu::FrameOf(source));
        glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    }
    return Make<Texture>(width, height, std::move(pixels));
}

std::string Graphics::EncodePng(const Texture& texture) {
    const int width = texture.Width(), height = texture.Height();
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_RGBA32);
    if (!surface) throw GameError(std::string("no picture can be written: ") + SDL_GetError());
    for (int y = 0; y < height && !texture.Pixels().empty(); ++y)
        std::memcpy(static_cast<char*>(surface->pixels) + static_cast<ptrdiff_t>(height - 1 - y) * surface->pitch,
                    &texture.Pixels()[static_cast<size_t>(y) * width], static_cast<size_t>(width) * 4);
    std::string bytes(static_cast<size_t>(width) * height * 5 + 65536, '\0');  // more than the largest possible file
    SDL_RWops* file = SDL_RWFromMem(bytes.data(), static_cast<int>(bytes.size()));
    const bool isGood = IMG_SavePNG_RW(surface, file, 0) == 0;
    bytes.resize(isGood ? static_cast<size_t>(SDL_RWtell(file)) : 0);
    SDL_RWclose(file);
    SDL_FreeSurface(surface);
    if (!isGood) throw GameError(std::string("no picture can be written: ") + SDL_GetError());
    return bytes;
}

void StaticBatch::SetStatic(SceneObject&, bool) {}

void StaticBatch::Combine(const std::vector<SceneObject*>&, SceneObject&) {}

}  // namespace engine
