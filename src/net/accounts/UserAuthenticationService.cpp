#include "net/accounts/UserAuthenticationService.h"
#include "base/Guard.h"
#include "net/accounts/NetworkController.h"

namespace Diza {

bool UserAuthenticationService::IsAuthorized() const { return _controller.IsAuthorized(); }

engine::Routine UserAuthenticationService::Authorize() {
    if (IsAuthorized()) co_return;
    const auto isFinished = std::make_shared<bool>(false);
    _controller.RegisterDevice(
        Guard(this, [this, isFinished] { _controller.Authorize([isFinished] { *isFinished = true; }); }));
    while (!*isFinished) co_yield engine::EndOfFrame{};
}

}  // namespace Diza
