#include "engine/drawing/Pages.h"
#include "engine/Player.h"

namespace engine {
namespace {

constexpr int Gap = 2;  // so that no picture shows its neighbour's edge

}  // namespace

Pages& Pages::Current() { return Player::Current().Part<Pages>(); }

Pages::Place Pages::Add(int width, int height, std::span<const Texture::Pixel> pixels) {
    Place place;
    const int size = std::max({Size, width, height});
    if (_pages.empty() || !Find(_pages.back(), width, height, place)) {
        Page& page = _pages.emplace_back();
        page.texture = Make<Texture>(size, size, std::vector<Texture::Pixel>());
        page.texture->SetName("Page " + std::to_string(_pages.size()));
        Find(page, width, height, place);
    }
    Texture& page = *_pages.back().texture;
    for (int row = 0; row < height; ++row)
        std::copy_n(pixels.begin() + static_cast<ptrdiff_t>(row) * width, width,
                    page.Write().begin() + static_cast<ptrdiff_t>(place.y + row) * page.Width() + place.x);
    page.MarkChanged(place.y, height);
    place.page = &page;
    return place;
}

/// On the lowest shelf that is high enough without wasting much, else on a new one.
bool Pages::Find(Page& page, int width, int height, Place& place) {
    const int size = page.texture->Width();
    for (Shelf& shelf : page.shelves)
        if (shelf.height >= height && shelf.height <= height + height / 4 + 4 && shelf.end + width <= size) {
            place = {nullptr, shelf.end, shelf.y};
            shelf.end += width + Gap;
            return true;
        }
    if (page.top + height > size || width > size) return false;
    place = {nullptr, 0, page.top};
    page.shelves.push_back({page.top, height, width + Gap});
    page.top += height + Gap;
    page.texture->GrowTo(page.top, {255, 255, 255, 0});  // a whole page at once would take several frames' time
    return true;
}

}  // namespace engine
