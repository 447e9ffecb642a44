#pragma once
#include "net/messages/IDizaMessage.h"

namespace Diza {

/// Marks a call that the player neither causes nor waits for, such as one for news of his comrades. If it fails, he
/// isn't told. INetworkPopupSender repeats it until it is answered; whoever uses INetworkService hears of the failure.
class Unasked {
public:
    virtual ~Unasked() = default;
};

/// A call that the game sends by itself, though a page may also send the plain one and wait for the answer.
template <class Call>
class ByItself final : public Call, public Unasked {
public:
    using Call::Call;
    bool InputBlockingEnabled() const override { return false; }
};

template <class Call, class... Args>
Ptr<IDizaMessage> AwaitedOrByItself(bool isAwaited, Args&&... args) {
    if (isAwaited) return Make<Call>(std::forward<Args>(args)...);
    return Make<ByItself<Call>>(std::forward<Args>(args)...);
}

}  // namespace Diza
