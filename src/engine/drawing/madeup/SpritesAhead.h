#pragma once
#include "base/Event.h"
#include <cstddef>

namespace engine {

/// Paints the sprites that the table of looks lists under "ahead", a few in each of the game's first frames, so that a
/// screen with dozens of them needn't when it first opens. Only while frames are drawn. A part of the player.
class SpritesAhead {
public:
    SpritesAhead();

private:
    void PaintNext();

    size_t _painted = 0;
    base::Subscription _frames;
};

}  // namespace engine
