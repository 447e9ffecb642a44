#pragma once
#include "engine/drawing/madeup/Canvas.h"

namespace engine {

/// The background of an icon, and the room that it leaves for the symbol. `room` and `middle` are shares of the
/// picture's size.
struct IconFrame {
    std::string_view name;
    void (*draw)(Canvas& canvas, const Color& color);
    float room = 1;       // size of the symbol; 0 leaves it out
    float middle = 0.5f;  // height of the symbol's centre
    int border = 0;       // width of the border that isn't stretched, in pixels
    bool isLarge = false;
    void (*front)(Canvas& canvas, const Color& color) = nullptr;  // covers a part of the symbol

    /// Whether the symbol stands alone, without a visible frame.
    bool IsOpen() const { return room > 0.9f; }

    /// An empty name returns the frame that draws nothing. Throws for an unknown name.
    static const IconFrame& Named(std::string_view name);
};

}  // namespace engine
