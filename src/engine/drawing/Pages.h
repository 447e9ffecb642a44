#pragma once
#include "base/Ptr.h"
#include "engine/drawing/Texture.h"
#include <vector>

namespace engine {

/// A texture that keeps each picture on it in a block of its own. Whole rows would take a megabyte of new memory for
/// the first icon of a shelf, and that costs more than a frame may.
class PageTexture final : public Texture {
public:
    /// Pixels around each picture, so that it never shows its neighbour's edge when it is scaled.
    static constexpr int Rim = 1;

    /// A picture with its rim.
    struct Patch {
        int x, y, width, height;
        std::vector<Pixel> pixels;

        /// In the page's coordinates.
        base::Color ColorAt(int pageX, int pageY) const;
    };

    explicit PageTexture(int size) : Texture(size, size, std::vector<Pixel>()) {}

    void Paste(int x, int y, int width, int height, std::span<const Pixel> pixels);
    /// Each new version of the page adds one patch.
    std::span<const Patch> PatchesSince(uint32_t version) const { return std::span(_patches).subspan(version); }
    /// Null where nothing is pasted.
    const Patch* PatchAt(int x, int y) const;

private:
    std::vector<Patch> _patches;
};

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
        Ptr<PageTexture> texture;
        std::vector<Shelf> shelves;
        int top = 0;
    };
    static bool Find(Page& page, int width, int height, Place& place);

    std::vector<Page> _pages;
};

}  // namespace engine
