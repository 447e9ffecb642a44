#pragma once

namespace Diza {

/// Marks a call whose effect on regiments and items the game shows without waiting for the reply, such as training. The
/// sender then doesn't load them again, which would cut the animation short.
class ShownAhead {
public:
    virtual ~ShownAhead() = default;
};

}  // namespace Diza
