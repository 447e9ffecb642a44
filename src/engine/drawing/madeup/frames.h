#pragma once
#include "engine/drawing/madeup/Canvas.h"

namespace engine {

/// What stands behind the symbol of an icon, and where it leaves room for it. Shares are of the picture's size.
struct IconFrame {
    std::string_view name;
    void (*draw)(Canvas& canvas, const Color& color);
    float room = 1;       // for the symbol
    float middle = 0.5f;  // its height
    int border = 0;       // pixels that keep their size when it is stretched
    bool isLarge = false;

    /// Nothing stands around the symbol.
    bool IsOpen() const { return room > 0.9f; }

    /// The empty name is no frame; an unknown one is an error.
    static const IconFrame& Named(std::string_view name);
};

}  // namespace engine
