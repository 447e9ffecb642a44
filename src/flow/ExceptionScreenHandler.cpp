#include "flow/ExceptionScreenHandler.h"

#include "flow/GameFlowManager.h"
#include "foundation/logging/DebugLog.h"

namespace Diza {

void ExceptionScreenHandler::Init(std::function<void()> onCloseCallback) {
    _onCloseCallback = std::move(onCloseCallback);
    HelpshiftButton->SetActive(true);
    ButtonGrid->Reposition();
}

void ExceptionScreenHandler::OnReload() {
    DebugLog::AddBreadcrumb("Exception Screen: Reloading Worldmap");
    GameFlowManager::Instance()->ReloadMetaGame();
    if (_onCloseCallback) _onCloseCallback();
}

void ExceptionScreenHandler::HandleOnHelpshiftButtonClicked() {
    if (OnHelpshiftButtonClicked) OnHelpshiftButtonClicked();
    if (_onCloseCallback) _onCloseCallback();
}

}  // namespace Diza
