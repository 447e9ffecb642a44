#pragma once
#include "base/Ptr.h"
#include "base/namespaces.h"
#include <string>

namespace Diza {

class IMissionPresenter;
struct ParsedUserState;

struct UserVO {
    std::string UserId;
    int PortalId = 0;
};

/// Fired when a new account was created on this device.
struct UserRegisterSuccessfullySignal {
    UserVO UserVo;
};

struct UserLoginSuccessfullySignal {
    UserVO UserVo;
};

struct AssetsDownloadStartedSignal {};
struct AssetsDownloadFinishedSignal {};
struct FirstTutorialStartedSignal {};

/// Fired before the controllers are updated from the state.
struct ParsedUserStateReloadedSignal {
    Ptr<::Diza::ParsedUserState> ParsedUserState;
};

/// Fired after all controllers have been updated from the state.
struct GameStateUpdatedAfterUserStateWasReloaded {
    Ptr<::Diza::ParsedUserState> ParsedUserState;
};

/// Fired when the player has bought a new target for an invasion.
struct InvasionTargetChangedSignal {
    Ptr<IMissionPresenter> MissionPresenter;
};

}  // namespace Diza
