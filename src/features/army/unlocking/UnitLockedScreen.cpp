#include "features/army/unlocking/UnitLockedScreen.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/shop/items/ShopController.h"
#include "foundation/logging/DebugLog.h"
#include "frame/crash/ICrashlyticsService.h"
#include "frame/routines/CoRoutineProvider.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void UnitLockedScreenView::Init() {
    Button->Init({});
    Button->Label->SetText(Localized("Barracks_Button_Unlock"));
    Button->Button->clicks.Replace(this, [this] { CallIfSet(OnPurchase); });
}

void UnitLockedScreenView::ShowRegiment(const IRegimentPresenter& regiment) {
    if (const Ptr<IShopItemPresenter> item = regiment.ShopItem()) {
        Button->SetCostPresenter(item->Cost());
        Button->Toggle(item->Unlocked() && (item->Affordable() || item->AffordableWithHC()));
    } else {
        Button->Hide();
    }
    RequirementLabel->SetText(Localized(regiment.Id() + "_UnlockHint"));
    SetActiveOf(RequirementLabel, true);
    SetActiveOf(Blocker, false);
}

void UnitLockedScreen::OnEntry() {
    DebugLog::Info("Entering UnitLockedScreen");
    if (CreateViewIfNull(UiUtils::Templates().BARRACKS_UNITLOCKED_PANEL)) {
        _view->Init();
        _view->OnPurchase = Guard(this, [this] { OnPurchase(); });
    }
    _view->Enable();
    if (_regiment) _view->ShowRegiment(*_regiment);
}

void UnitLockedScreen::OnEntryWithArguments(Ptr<IRegimentPresenter> regiment) {
    DebugLog::Info("Entering UnitLockedScreen with arguments");
    _regiment = std::move(regiment);
    OnEntry();
}

void UnitLockedScreen::OnExit(bool) {
    DebugLog::Info("Exiting UnitUnlockScreen");
    if (_view) _view->Hide();
    if (const auto regiment = std::exchange(_regiment, nullptr)) regiment->UnregisterAsPurchaseObserver(*this);
}

void UnitLockedScreen::Dispose() {
    if (const auto regiment = std::exchange(_regiment, nullptr)) regiment->UnregisterAsPurchaseObserver(*this);
    BarracksPanelScreen::Dispose();
}

void UnitLockedScreen::OnPurchase() {
    if (!_regiment) return DebugLog::Warning("purchasing empty unit");
    const Ptr<IShopItemPresenter> item = _regiment->ShopItem();
    if (!item)
        return _crashlyticsService.RecordException(
            "[UnitLockedScreen]", "Tried to unlock regiment, but ShopItem was null. Regiment is: " + _regiment->Id());
    _regiment->RegisterAsPurchaseObserver(*this);
    SetActiveOf(_view->Blocker, true);
    _shopController.PurchaseShopItem(item, nullptr);
}

void UnitLockedScreen::OnRegimentPurchase(const std::string& regimentId) {
    CoRoutineProvider::Instance().StartCoroutine(EnterBarracksInNextFrame(regimentId));
}

engine::Routine UnitLockedScreen::EnterBarracksInNextFrame(std::string regimentId) {
    co_yield engine::NextFrame{};
    if (!_regiment || !_view) co_return;  // The player may have left the screen meanwhile.
    SetActiveOf(_view->Blocker, false);
    _regiment->UnregisterAsPurchaseObserver(*this);
    _executor.UnlockUnit(_viewPresenter.GetRegiment(regimentId));
}

}  // namespace Diza
