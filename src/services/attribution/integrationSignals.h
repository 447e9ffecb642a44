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

/// The device has got a new account.
struct UserRegisterSuccessfullySignal {
    UserVO UserVo;
};

struct UserLoginSuccessfullySignal {
    UserVO UserVo;
};

struct AssetsDownloadStartedSignal {};
struct AssetsDownloadFinishedSignal {};
struct FirstTutorialStartedSignal {};

/// Before any controller is fed from the state.
struct ParsedUserStateReloadedSignal {
    Ptr<::Diza::ParsedUserState> ParsedUserState;
};

/// After all controllers were fed from the state.
struct GameStateUpdatedAfterUserStateWasReloaded {
    Ptr<::Diza::ParsedUserState> ParsedUserState;
};

/// The player has bought a new target for an invasion.
struct InvasionTargetChangedSignal {
    Ptr<IMissionPresenter> MissionPresenter;
};

}  // namespace Diza
