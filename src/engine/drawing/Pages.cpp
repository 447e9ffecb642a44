#include "engine/drawing/Pages.h"
#include "engine/Player.h"

namespace engine {
namespace {

constexpr int Gap = 2 * PageTexture::Rim;

}  // namespace

base::Color PageTexture::Patch::ColorAt(int pageX, int pageY) const {
    const Pixel& pixel = pixels[static_cast<size_t>(pageY - y) * width + pageX - x];
    return base::Color::FromBytes(pixel[0], pixel[1], pixel[2], pixel[3]);
}

void PageTexture::Paste(int x, int y, int width, int height, std::span<const Pixel> pixels) {
    constexpr Pixel Blank{255, 255, 255, 0};  // transparent white, so that letters get no dark edge
    Patch& patch = _patches.emplace_back(Patch{x - Rim, y - Rim, width + Gap, height + Gap});
    patch.pixels.assign(static_cast<size_t>(patch.width) * patch.height, Blank);
    for (int row = 0; row < height; ++row)
        std::copy_n(pixels.begin() + static_cast<ptrdiff_t>(row) * width, width,
                    patch.pixels.begin() + static_cast<ptrdiff_t>(row + Rim) * patch.width + Rim);
    MarkChanged();
}

const PageTexture::Patch* PageTexture::PatchAt(int x, int y) const {
    for (const Patch& patch : _patches)
        if (x >= patch.x && x < patch.x + patch.width && y >= patch.y && y < patch.y + patch.height) return &patch;
    return nullptr;
}

Pages& Pages::Current() { return Player::Current().Part<Pages>(); }

Pages::Place Pages::Add(int width, int height, std::span<const Texture::Pixel> pixels) {
    Place place;
    const int size = std::max({Size, width + Gap, height + Gap});
    if (_pages.empty() || !Find(_pages.back(), width, height, place)) {
        Page& page = _pages.emplace_back();
        page.texture = Make<PageTexture>(size);
        page.texture->SetName("Page " + std::to_string(_pages.size()));
        Find(page, width, height, place);
    }
    PageTexture& page = *_pages.back().texture;
    page.Paste(place.x, place.y, width, height, pixels);
    place.page = &page;
    return place;
}

/// Uses the lowest shelf whose height fits without much waste, or opens a new one.
bool Pages::Find(Page& page, int width, int height, Place& place) {
    constexpr int Rim = PageTexture::Rim;
    const int size = page.texture->Width();
    for (Shelf& shelf : page.shelves)
        if (shelf.height >= height && shelf.height <= height + height / 4 + 4 && shelf.end + width + Rim <= size) {
            place = {nullptr, shelf.end, shelf.y};
            shelf.end += width + Gap;
            return true;
        }
    if (page.top + height + Rim > size || width + Gap > size) return false;
    place = {nullptr, Rim, page.top};
    page.shelves.push_back({page.top, height, Rim + width + Gap});
    page.top += height + Gap;
    return true;
}

}  // namespace engine
