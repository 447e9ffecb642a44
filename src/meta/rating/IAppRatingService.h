#pragma once
#include "base/namespaces.h"

namespace Diza {

namespace Controllers {

/// Decides when the world map asks the player to rate the game.
class IAppRatingService {
public:
    virtual ~IAppRatingService() = default;
    /// Can be true once after each notable victory: asking uses that victory up.
    virtual bool ShouldShowPopUp() = 0;
};

}  // namespace Controllers

}  // namespace Diza
