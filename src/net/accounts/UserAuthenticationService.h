#pragma once
#include "net/accounts/IUserAuthenticationService.h"

namespace Diza {

class NetworkController;

class UserAuthenticationService final : public Object, public IUserAuthenticationService {
public:
    explicit UserAuthenticationService(NetworkController& controller) : _controller(controller) {}

    bool IsAuthorized() const override;
    engine::Routine Authorize() override;

private:
    NetworkController& _controller;
};

}  // namespace Diza
