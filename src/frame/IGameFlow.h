#pragma once
#include "base/Ref.h"
#include "frame/Callback.h"
#include "frame/GameModule.h"

namespace Diza {

struct ParsedConfigFile;

/// What the rooms below the flow may ask of the game's course. GameFlowManager serves it.
class IGameFlow {
public:
    virtual ~IGameFlow() = default;
    /// Null until the boot sequence has created it, and in a battle that is played alone.
    static Ref<IGameFlow> Instance();

    virtual void ChangeGameModule(GameModule module) = 0;
    virtual bool IsWorldMapLoaded() const = 0;
    /// Discards the meta game and logs in again. This is the way out of any state that can't be repaired.
    virtual void ReloadMetaGame() = 0;
    /// Asks the server for the player's state, which may have changed on another device. Open screens follow it, before
    /// `then` is called.
    virtual void RefreshUserState(Callback then) = 0;
    /// Makes the next resume reload, because a developer may have changed the player's state on the server.
    virtual void ReloadAtNextResume() = 0;
    /// Passes every controller its section of the configuration, then of the player's state.
    virtual void LoadConfig(const Ptr<ParsedConfigFile>& configFile) = 0;

private:
    static inline Ref<IGameFlow> _instance;
};

}  // namespace Diza
