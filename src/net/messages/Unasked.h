#pragma once

namespace Diza {

/// Marks a call that the player neither causes nor waits for, such as one for news of his comrades. If it fails, he
/// isn't told. INetworkPopupSender makes up for it once another call is answered; whoever uses INetworkService hears of
/// the failure.
class Unasked {
public:
    virtual ~Unasked() = default;
};

}  // namespace Diza
