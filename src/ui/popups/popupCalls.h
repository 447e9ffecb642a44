#pragma once
#include "base/Ptr.h"
#include "frame/Callback.h"

namespace Diza {

class GameModel;
class IDizaMessage;
class INetworkPopupSender;

/// Tells the analytics what the player has done with a popup.
void TrackPopup(const std::string& windowName, const std::string& action, const std::string& element = {});

/// Sends the player's answer to a popup, applies the reply and reloads the controllers. On the older network stack a
/// refusal is only recorded, under the given tag and with "{0}" in the error text filled, and the popup finishes as if
/// it had succeeded.
void SendPopupAnswer(INetworkPopupSender& sender, GameModel& gameModel, Ptr<IDizaMessage> message, std::string crashTag,
                     std::string errorText, Callback onFinish);

}  // namespace Diza
