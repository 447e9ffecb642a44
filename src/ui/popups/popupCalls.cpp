#include "ui/popups/popupCalls.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/tracking/TrackingService.h"
#include "meta/commands/ReloadSafeControllersCommand.h"
#include "model/GameModel.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "net/INetworkPopupSender.h"
#include "net/INetworkService.h"
#include "net/exceptions.h"

namespace Diza {

void TrackPopup(const std::string& windowName, const std::string& action, const std::string& element) {
    TrackingService::Track("popup", {{"window_name", windowName}, {"action", action}, {"element", element}});
}

void SendPopupAnswer(Ptr<IDizaMessage> message, std::string crashTag, std::string errorText, Callback onFinish) {
    GameModel& gameModel = MainGameInstaller::Resolve<GameModel>();
    const auto onApplied = [&gameModel, onFinish] {
        ReloadSafeControllersCommand().Execute();
        gameModel.User().NotifyModelReloaded();
        onFinish();
    };
    if (auto& network = MainGameInstaller::Resolve<INetworkService>(); network.UseNewNetworkStack())
        return network.SendAndWait<ParsedUserStateDiff>(message, [onApplied](const auto&) { onApplied(); });

    MainGameInstaller::Resolve<INetworkPopupSender>().SendWithDiff(
        message, gameModel, onApplied, INetworkPopupSender::TimeOut, [=](const BackendException& error) {
            MainGameInstaller::Resolve<ICrashlyticsService>().RecordException(crashTag,
                                                                              Format(errorText, {error.Message()}));
            onFinish();
            return true;
        });
}

}  // namespace Diza
