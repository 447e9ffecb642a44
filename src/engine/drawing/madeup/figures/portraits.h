#pragma once
#include "engine/drawing/madeup/Canvas.h"

namespace engine {

struct Figure;
struct PlacedMesh;

/// Square pictures of models on a transparent ground, seen from the front and slightly from their right. They are drawn
/// by the processor, so they are ready at once and work without a display.
struct Portraits {
    /// Shows the head, the shoulders and what the figure holds.
    static Canvas OfBust(const Figure& figure, int size);
    /// Shows the figure from the belt up, with room for its arms. For pictures without a frame.
    static Canvas OfUpperHalf(const Figure& figure, int size);
    /// One that stands has its feet at the lower edge, so that wide things don't float above the ground of a map.
    static Canvas OfWhole(const std::vector<PlacedMesh>& model, int size, bool stands = false);
};

}  // namespace engine
