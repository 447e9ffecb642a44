#include "ui/popups/popupCalls.h"
#include "foundation/logging/faults.h"
#include "frame/tracking/TrackingService.h"
#include "model/GameModel.h"
#include "net/INetworkPopupSender.h"
#include "net/exceptions.h"

namespace Diza {

void TrackPopup(const std::string& windowName, const std::string& action, const std::string& element) {
    TrackingService::Track("popup", {{"window_name", windowName}, {"action", action}, {"element", element}});
}

void SendPopupAnswer(INetworkPopupSender& sender, GameModel& gameModel, Ptr<IDizaMessage> message, std::string crashTag,
                     std::string errorText, Callback onFinish) {
    sender.SendWithDiff(message, gameModel, onFinish, INetworkPopupSender::TimeOut, [=](const BackendException& error) {
        RecordFault(crashTag, Format(errorText, {error.Message()}));
        onFinish();
        return true;
    });
}

}  // namespace Diza
