#include "features/briefing/harbour/HarbourScreen.h"
#include "assets/IResourcesManager.h"
#include "assets/references/AssetReference.h"
#include "assets/settings/DewHarborSettings.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "features/briefing/harbour/ChestWidget.h"
#include "features/briefing/harbour/HarbourScreenView.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "frame/Callback.h"
#include "frame/features/FeatureType.h"
#include "frame/features/IFeatureController.h"
#include "frame/tracking/trackingRecords.h"
#include "meta/purchases/IDiamondConfirmationService.h"
#include "meta/purchases/IPurchaseService.h"
#include "model/map/PointOfInterest.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/shop/IShopItemPresenter.h"
#include "ui/presenters/shop/priceWhileAsked.h"
#include "ui/screens/IUIExecutor.h"
#include "ui/utils/hiddenViews.h"
#include "ui/utils/teardown.h"

namespace Diza {

namespace {

constexpr std::pair<std::string_view, size_t> shipIndexOnUI[] = {
    {"MerchantShip_5Times", 0}, {"MerchantShip", 0}, {"SmugglerShip", 1}, {"ImperialShip", 2}};

}  // namespace

engine::Routine HarbourScreen::OnPreEntry() {
    const DewHarborSettings& harbour = *_settings.DewHarborSettings;
    std::vector<AssetReference> assets = {harbour.GetShipWithEnum(DewHarborShipEnum::Merchant),
                                          harbour.GetShipWithEnum(DewHarborShipEnum::Smuggler),
                                          harbour.ShipDropChancesPrefab, harbour.ShipItemList, harbour.DropItem};
    if (_featureController.IsFeatureUnlocked(FeatureType::ForceAssetBundleDownload))
        assets.push_back(harbour.GetShipWithEnum(DewHarborShipEnum::Imperial));
    return UiUtils::ResourcesManager().PreloadAssetBundlesForAssetsEnum(std::move(assets));
}

void HarbourScreen::OnEntry() {
    if (!_view) {
        _view = CreateHiddenView<HarbourScreenView>(UiUtils::Templates().HARBOUR_PANEL);
        _view->OnClose = Guard(this, [this] { _executor.OpenWorldMap(); });
        _view->OnShopItemPressed = Guard(this, [this](Ptr<IShopItemPresenter> item) { OnShopItemPressed(item); });
    }
    const bool wasShown = _view->IsActive();
    _view->Show();
    if (!wasShown) _view->Setup(_viewPresenter.GetUnlockedShopItemsOfType("gatcha"));
}

void HarbourScreen::OnEntryWithArguments(Ptr<PointOfInterest> poi) {
    OnEntry();
    _map.PanToShire(*poi, false);
}

void HarbourScreen::OnEntryWithArguments(std::string shopItemID, bool autoOpen, bool autoScroll) {
    OnEntry();
    for (const auto& [id, index] : shipIndexOnUI)
        if (autoScroll && id == shopItemID) _view->ScrollToIndex(index);
    if (const auto item = autoOpen ? _viewPresenter.GetShopItem(shopItemID) : nullptr) OnShopItemPressed(item);
}

void HarbourScreen::OnShopItemPressed(const Ptr<IShopItemPresenter>& shopItem) {
    const auto confirm = Guard(this, [this](const Ptr<IShopItemPresenter>& item) { ConfirmPurchase(item); });
    _purchaseService.PurchaseShopItem(shopItem, confirm, TrackPurchaseData::GACHA_CHEST);
}

void HarbourScreen::ConfirmPurchase(const Ptr<IShopItemPresenter>& shopItem) {
    const Callback buy = Guard(this, [this, shopItem] { _executor.ShowGatchaRewards(shopItem); });
    if (shopItem->Vouchers() > 0 || shopItem->Cost().empty()) return buy();
    _diamondConfirmation.ShowConfirmationPopup(PriceWhileAsked(*shopItem, _viewPresenter), buy);
}

void HarbourScreen::OnExit(bool) {
    HideNetworkBusyBlocker();
    if (_view) _view->Hide();
}

void HarbourScreen::Dispose() { DestroyView(_view); }

void HarbourScreen::ShowNetworkBusyBlocker() {
    if (_networkBusyBlocker) return;
    _networkBusyBlocker = UiUtils::DuplicateIntoUIRoot(
        *UiUtils::ResourcesManager().Load<engine::SceneObject>(UiUtils::Templates().NETWORK_BUSY_FADETOBLACK));
    _networkBusyBlocker->SetActive(true);
}

void HarbourScreen::HideNetworkBusyBlocker() {
    if (const auto blocker = std::exchange(_networkBusyBlocker, nullptr)) blocker->DestroyAfter(2);
}

}  // namespace Diza
