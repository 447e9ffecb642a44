#include "features/army/grid/RegimentGridMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/settings/RegimentGridSettings.h"
#include "assets/settings/ViewSettings.h"
#include "features/army/grid/RegimentGridViewData.h"
#include "features/army/grid/regimentGridSignals.h"
#include "frame/Follow.h"
#include "model/regiments/regimentSignals.h"
#include "model/signals/shopSignals.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/screens/screenSignals.h"

namespace Diza {

const ViewSettings* RegimentGridMediator::Settings() const { return &*_settings.RegimentGridAssetSettings; }

void RegimentGridMediator::CreateView() {
    if (_view) return;
    BaseMediator::CreateView();
    _view->SetSettings(*_settings.RegimentGridAssetSettings, _resourcesManager);
    _view->OnRegimntClick.Add(this, &RegimentGridMediator::OnRegimentClick);
    _view->OnRecoverAllClick.Add(this, &RegimentGridMediator::OnRecoverAll);
    _view->OnBackClick.Add(this, &RegimentGridMediator::OnBack);
}

void RegimentGridMediator::Initialize() {
    _purchases = _signalBus.Subscribe<PurchaseSuccessFeedbackFinishedSignal>(
        this, &RegimentGridMediator::OnRegimentBundlePurchased);
    _view->Show();
    // The player may also unlock regiments on another device.
    const auto unlocked = [this] {
        std::vector<std::string> ids;
        for (const auto& regiment : _service.GetData())
            if (regiment->IsUnlocked()) ids.push_back(regiment->Id());
        return ids;
    };
    _regiments =
        Follow(_view.Get(), unlocked, [this] { _view->SetDataContext(_dataMapper.MapData(_service.GetData())); });
}

void RegimentGridMediator::OnExit(bool) {
    _purchases.End();
    _regiments.End();
    if (_view) _view->Hide();
}

void RegimentGridMediator::Dispose() {
    _purchases.End();
    _regiments.End();
    if (_view) _view->Object().Destroy();
}

void RegimentGridMediator::OnRegimentClick(Ptr<IRegimentPresenter> regiment) {
    if (regiment->IsUnlocked()) return _signalBus.Fire(SelectRegimentPortraitSignal{regiment});
    _popupFactory.ShowUnavailableRegimentPopup(regiment, [] {});
}

void RegimentGridMediator::OnRecoverAll() {
    const auto heal = [this, army = _view->DataContext()->RecoveryRegiments] {
        _signalBus.Fire(RecoverAllRegimentSignal{army});
    };
    _popupFactory.ShowRecoverAllUnitsInstaFinishPopup(Guard(this, heal), [] {});
}

void RegimentGridMediator::OnBack() { _signalBus.Fire(CloseStateSignal{}); }

void RegimentGridMediator::OnRegimentBundlePurchased(const PurchaseSuccessFeedbackFinishedSignal&) {
    _view->DataContext()->GridType.SetValue(RegimentGridType::DrillSergeant);
}

}  // namespace Diza
