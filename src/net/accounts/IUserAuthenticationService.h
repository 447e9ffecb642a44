#pragma once
#include "engine/scene/Routine.h"

namespace Diza {

/// Gets the game a session with the server.
class IUserAuthenticationService {
public:
    virtual ~IUserAuthenticationService() = default;

    virtual bool IsAuthorized() const = 0;
    /// Ends once there is a session, however many popups and retries that takes.
    virtual engine::Routine Authorize() = 0;
};

}  // namespace Diza
