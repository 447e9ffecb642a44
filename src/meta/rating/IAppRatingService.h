#pragma once
#include "base/namespaces.h"

namespace Diza {

namespace Controllers {

/// Decides when the player is asked on the world map to rate the game.
class IAppRatingService {
public:
    virtual ~IAppRatingService() = default;
    /// Returns true at most once after each notable victory.
    virtual bool ShouldShowPopUp() = 0;
};

}  // namespace Controllers

}  // namespace Diza
