#include "engine/drawing/Drafts.h"

namespace engine {

Drafts::Choice Drafts::Next(double changedShare, int height, bool canBeDraft) {
    constexpr double Much = 0.3;
    constexpr int FramesUntilCalm = 5, RowsAtOnce = 80;
    // An army that breathes changes much in single frames, and the more the nearer it is seen.
    const double both = std::min(changedShare, std::exchange(_lastShare, changedShare));
    _calmFrames = changedShare == 1 || both > Much ? 0 : _calmFrames + 1;
    if (canBeDraft && _calmFrames < FramesUntilCalm) {
        _rows = height;
        return {.isDraft = true};
    }
    const int top = std::exchange(_rows, std::max(_rows - RowsAtOnce, 0));
    return {.bottom = _rows, .top = top};
}

}  // namespace engine
