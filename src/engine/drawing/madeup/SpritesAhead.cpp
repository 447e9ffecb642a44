/*
 * Listens to the layout step of each frame and paints the next few sprites of the list, until all
 * are done.
 */
#include "engine/drawing/madeup/SpritesAhead.h"
#include "engine/Player.h"
#include "engine/drawing/Drawing.h"
#include "engine/drawing/madeup/Looks.h"
#include "engine/drawing/madeup/pictures.h"
#include "engine/ui/UIAtlas.h"

namespace engine {

SpritesAhead::SpritesAhead() : _frames(Player::Current().At(FrameStep::Layout).Listen([this] { PaintNext(); })) {}

void SpritesAhead::PaintNext() {
    constexpr size_t InAFrame = 3;  // sprites per frame; they take about 2 ms
    if (!Drawing::Current().IsWatched()) return;
    const std::vector<std::string>& names = Looks::Current().SpritesAhead();
    // The position outlasts the frame: seven names are painted as 3, 3 and 1, and later frames
    // find nothing left.
    for (const size_t end = std::min(_painted + InAFrame, names.size()); _painted < end;)
        Pictures::Sprite(names[_painted++]);
}

}  // namespace engine
