#pragma once
#include "engine/drawing/madeup/Canvas.h"

namespace engine {

struct Figure;
struct PlacedMesh;

/// Square pictures of models on a clear ground, seen from the front and a little from their right. They are drawn
/// without the graphics card, so that they are there at once and on every machine.
struct Portraits {
    /// Head, shoulders and what it holds.
    static Canvas OfBust(const Figure& figure, int size);
    /// From the belt up, with room at the sides for its arms: for a picture without a frame.
    static Canvas OfUpperHalf(const Figure& figure, int size);
    static Canvas OfWhole(const std::vector<PlacedMesh>& model, int size);
};

}  // namespace engine
