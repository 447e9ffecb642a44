#pragma once
#include "base/Event.h"
#include <cstddef>

namespace engine {

/// Paints the sprites listed under "ahead" in the table of looks, a few in each of the game's first frames. A screen
/// with dozens of them then opens without delay. Does nothing while no frames are drawn. A part of the player.
class SpritesAhead {
public:
    SpritesAhead();

private:
    void PaintNext();

    size_t _painted = 0;
    base::Subscription _frames;
};

}  // namespace engine
