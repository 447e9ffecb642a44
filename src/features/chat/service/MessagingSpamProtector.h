#pragma once
#include "base/Event.h"
#include "features/chat/service/ChatModel.h"
#include "frame/routines/ICoroutineService.h"

namespace Diza {

/// The minimum pause between two messages of the player.
class IMessagingSpamProtector {
public:
    virtual ~IMessagingSpamProtector() = default;

    Event<> OnSpamProtectionEnd;

    /// Restarts the pause.
    virtual void EnableSpamProtection() = 0;
    virtual bool IsAllowedToSendPlayerMessage() const = 0;
};

class MessagingSpamProtector final : public base::Object, public IMessagingSpamProtector {
public:
    explicit MessagingSpamProtector(ICoroutineService& routines) : _routines(routines) {}

    void EnableSpamProtection() override {
        if (_coolDown) _routines.StopCoroutine(_coolDown);
        _coolDown = CoolDown();
        _routines.StartCoroutine(_coolDown);
    }
    bool IsAllowedToSendPlayerMessage() const override { return !_coolDown; }

private:
    engine::Routine CoolDown() {
        co_yield engine::Seconds{ChatModel::MessageCooldownInSeconds};
        const auto ending = std::exchange(_coolDown, nullptr);
        OnSpamProtectionEnd.Raise();
    }

    ICoroutineService& _routines;
    Ptr<engine::IRoutine> _coolDown;
};

}  // namespace Diza
