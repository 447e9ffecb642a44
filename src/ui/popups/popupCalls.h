#pragma once
#include "base/Ptr.h"
#include "ui/Callback.h"

namespace Diza {

class IDizaMessage;

/// Tells the analytics what the player has done with a popup.
void TrackPopup(const std::string& windowName, const std::string& action, const std::string& element = {});

/// Sends the player's answer to a popup, applies the reply and reloads the controllers. On the older network stack a
/// refusal is only recorded, under the tag and with the error text's "{0}" filled, and the popup finishes all the same.
void SendPopupAnswer(Ptr<IDizaMessage> message, std::string crashTag, std::string errorText, Callback onFinish);

}  // namespace Diza
