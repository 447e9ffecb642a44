#pragma once
#include "base/Ptr.h"
#include "engine/scene/Routine.h"

namespace Diza {

struct ParsedUserSession;
struct ParsedUserState;

class IGameModelService {
public:
    virtual ~IGameModelService() = default;
    /// Whether the first shire still waits for its battle; false without a session.
    virtual bool IsFirstBattle() const = 0;
    virtual bool IsSessionInitialized() const = 0;
};

class IGameModelUpdateService {
public:
    virtual ~IGameModelUpdateService() = default;
    /// Authorises the device and logs in, unless there is a session. Gives up after the second answer without one.
    virtual engine::Routine InitGameModel() = 0;
    virtual void LoadFromSession(Ptr<ParsedUserSession> newSession, float networkRoundtripInSeconds) = 0;
    virtual void LoadFromUserstate(Ptr<ParsedUserState> newUserState, float networkRoundtripInSeconds) = 0;
    /// Drops the session and the configuration.
    virtual void Clear() = 0;
};

}  // namespace Diza
