#include "features/events/wheel/WheelOfFortuneInfoMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/container/SignalBus.h"
#include "features/events/wheel/WheelOfFortuneSettings.h"
#include "ui/screens/screenSignals.h"

namespace Diza {

const ViewSettings* WheelOfFortuneInfoMediator::Settings() const {
    return &*_masterAssetSettings.WheelOfFortuneSettings;
}

void WheelOfFortuneInfoMediator::CreateView() {
    if (_view) return;
    _view = UiUtils::DuplicateIntoUIRoot(
        *_resourcesManager.Get<WheelOfFortuneInfoView>(_masterAssetSettings.WheelOfFortuneSettings->Info()));
}

void WheelOfFortuneInfoMediator::Initialize() {
    _view->Show();
    _close = _view->OnClose.Listen([this] { _signalBus.Fire(CloseStateSignal{}); });
}

void WheelOfFortuneInfoMediator::OnExit(bool) {
    _close.End();
    if (_view) _view->Hide();
}

}  // namespace Diza
