#pragma once
#include "base/Ptr.h"
#include "engine/scene/Routine.h"

namespace Diza {

struct ParsedUserSession;
struct ParsedUserState;

class IGameModelService {
public:
    virtual ~IGameModelService() = default;
    /// Returns whether the battle of the first shire is still to be won; false without a session.
    virtual bool IsFirstBattle() const = 0;
    virtual bool IsSessionInitialized() const = 0;
};

class IGameModelUpdateService {
public:
    virtual ~IGameModelUpdateService() = default;
    /// Authorises the device and logs in, unless there is a session already. Gives up when a second login brings no
    /// session either.
    virtual engine::Routine InitGameModel() = 0;
    virtual void LoadFromSession(Ptr<ParsedUserSession> newSession, float networkRoundtripInSeconds) = 0;
    virtual void LoadFromUserstate(Ptr<ParsedUserState> newUserState, float networkRoundtripInSeconds) = 0;
    /// Drops the session and the configuration.
    virtual void Clear() = 0;
};

}  // namespace Diza
