#pragma once
#include "base/Ptr.h"
#include "engine/drawing/Texture.h"
#include <vector>

namespace engine {

/// Large common textures on which letters and made-up pictures stand side by side, so that much is drawn at once. A
/// part of the player.
class Pages {
public:
    static constexpr int Size = 2048;

    static Pages& Current();

    struct Place {
        Texture* page = nullptr;
        int x = 0;
        int y = 0;
    };
    /// Rows from the bottom to the top. What is larger than a page gets a page of its own size.
    Place Add(int width, int height, std::span<const Texture::Pixel> pixels);

private:
    struct Shelf {
        int y;
        int height;
        int end;
    };
    struct Page {
        Ptr<Texture> texture;
        std::vector<Shelf> shelves;
        int top = 0;
    };
    static bool Find(Page& page, int width, int height, Place& place);

    std::vector<Page> _pages;
};

}  // namespace engine
