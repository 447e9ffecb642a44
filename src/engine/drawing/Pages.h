#pragma once
#include "base/Ptr.h"
#include "engine/drawing/Texture.h"
#include <vector>

namespace engine {

/// A texture that stores each picture on it as a separate block of pixels. Storing whole rows would allocate a megabyte
/// for the first icon of a shelf, which takes too long within a frame.
class PageTexture final : public Texture {
public:
    /// Empty pixels around each picture, also at the page's edge: a scaled picture never shows its neighbour, and looks
    /// the same wherever it lies.
    static constexpr int Rim = 2;

    /// The pixels of one picture with its rim.
    struct Patch {
        int x, y, width, height;
        std::vector<Pixel> pixels;

        /// Takes coordinates of the page.
        base::Color ColorAt(int pageX, int pageY) const;
    };

    explicit PageTexture(int size) : Texture(size, size, std::vector<Pixel>()) {}

    void Paste(int x, int y, int width, int height, std::span<const Pixel> pixels);
    /// Returns what was pasted after `version`, or everything if that is no version of this page. Each new version adds
    /// one patch.
    std::span<const Patch> PatchesSince(uint32_t version) const {
        const uint32_t known = version - _firstVersion;
        return std::span(_patches).subspan(known <= _patches.size() ? known : 0);
    }
    /// The same for as long as the page lives: a new picture leaves the others as they are.
    uint32_t FirstVersion() const { return _firstVersion; }
    /// Returns null where nothing is pasted.
    const Patch* PatchAt(int x, int y) const;

private:
    const uint32_t _firstVersion = Version();
    std::vector<Patch> _patches;
};

/// Large shared textures that hold letters and made-up pictures side by side, so that many can be drawn in one call. A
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
    /// Copies a picture onto a page. `pixels` has the bottom row first. A picture larger than a page gets a page of its
    /// own.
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
        int top = PageTexture::Rim;
    };
    static bool Find(Page& page, int width, int height, Place& place);

    std::vector<Page> _pages;
};

}  // namespace engine
