#pragma once
#include "net/signon/socialRecords.h"

namespace Diza {

struct AuthenticationFailedSignal {
    std::string ErrorMessage;
};
struct AuthenticationSuccessSignal {
    Ptr<AuthenticationResponseBaseVO> AuthenticationResponseBaseVo;
};
struct BackendSocialAuthenticatingSuccessSignal {
    Ptr<Diza::SocialLoginResponse> SocialLoginResponse;
};
struct ClientAcceptedSwitchingUserSignal {};
struct ClientDeclinedSwitchingUserSignal {};
struct ClientHasLogoutFromTheBackendSignal {};
struct ClientSwitchedAccountSuccessfullySignal {};
struct ClientSwitchedAccountFailSignal {
    std::string ErrorMessage;
};
struct DisconnectFromSocialConfirmSignal {};

}  // namespace Diza
