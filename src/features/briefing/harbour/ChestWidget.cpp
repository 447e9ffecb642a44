#include "features/briefing/harbour/ChestWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/DewHarborSettings.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/animation/Tween.h"
#include "engine/ui/UIGrid.h"
#include "features/briefing/harbour/shipDropChances.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "frame/Callback.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/features/FeatureType.h"
#include "frame/features/IFeatureController.h"
#include "meta/presenters/ICostPresenter.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/featureRecords.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ShopModel.h"
#include "model/state/playerRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/time/IWaitingTimePresenter.h"
#include "ui/utils/hiddenViews.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"

namespace Diza {

namespace {

Ptr<ParsedUserState> HarbourCustomer() { return MainGameInstaller::Resolve<GameModel>().User().State(); }

const DewHarborSettings& HarbourLooks() { return *MainGameInstaller::Resolve<MasterAssetSettings>().DewHarborSettings; }

std::string FreeCargoLabel(const IShopItemPresenter& item) {
    int count = VoucherCount(item);
    if (item.ValidFrom() > 0) {
        const Ptr<ParsedTransientState> transient = HarbourCustomer()->transientState;
        const auto details = transient ? transient->shopItemDetails.Get(item.Id()) : nullptr;
        count = details ? details->forFree : 0;
    }
    const std::string free = Localized("gatcha_free_cost");
    return count < 2 ? free : free + " (" + std::to_string(count) + ")";
}

}  // namespace

int VoucherCount(const IShopItemPresenter& item) {
    const Ptr<ShopModel> shop = HarbourCustomer()->shop;
    const Ptr<ParsedVoucher> voucher = shop ? shop->vouchers.Get(item.Id()) : nullptr;
    return voucher ? voucher->amount : 0;
}

void ChestWidget::Show(std::string category, ShopItemPresenters shopItems) {
    _category = std::move(category);
    _shopItems = std::move(shopItems);
    Cleanup();
    const bool isOnSale = std::ranges::any_of(_shopItems, [](const auto& item) { return item->Unlocked(); });
    ComingSoonContainer->SetActive(!isOnSale);
    GeneralContainer->SetActive(isOnSale);
    if (isOnSale) CreateButtons();

    const bool bringsZerud =
        _category != "gatcha1" &&
        MetaGameInstaller::Resolve<IFeatureController>().IsFeatureUnlocked(FeatureType::ZerudPlayerRegiment);
    TitleLabel->SetText(Localized(_category + "_title"));
    DescriptionLabel->SetText(Localized(_category + (bringsZerud ? "_description_zerud" : "_description")));
}

// When the last item costs nothing, it is the only offer.
void ChestWidget::CreateButtons() {
    const Ptr<IShopItemPresenter> last = _shopItems.back();
    if (last->IsFree() || VoucherCount(*last) > 0) {
        CreateButton(last);
        SetActiveOf(RemainingTimeLabel, false);
    } else {
        for (const auto& item : _shopItems) {
            CreateButton(item).AdditionalLabel->SetText(Localized(item->Id() + "_BuyButton"));
            FollowAvailability(item);
        }
    }
    ButtonGrid->Reposition();
}

ButtonWithCostWidget& ChestWidget::CreateButton(const Ptr<IShopItemPresenter>& item) {
    const auto button = UiUtils::ResourcesManager().CreateInstanceFromPath<ButtonWithCostWidget>(
        UiUtils::Templates().BUTTON_WITH_COST_WIDGET, ButtonGrid->Object());
    button->Object().SetName("Buy_" + item->Id());
    button->Init({.ShowAdditionalLabel = !item->IsFree(), .Show_Free_LabelWhenCostIsFree = true});
    button->SetCostPresenter(item->Cost());
    if (VoucherCount(*item) > 0) {
        for (const Ptr<ICostPresenter>& cost : item->Cost()) button->SetCostPresenter(cost, true);
        button->AdditionalLabelGroup->SetActive(false);
        button->FreeCostLabel->SetText(FreeCargoLabel(*item));
    }
    button->RegisterClickObserver(*this);
    _offers.push_back({button, item});
    return *button;
}

void ChestWidget::FollowAvailability(const Ptr<IShopItemPresenter>& item) {
    if (_followedItem) return;
    _waitingTime = item->RegisterAvailabilityChanges(*this);
    if (!_waitingTime) return;
    _followedItem = item;
    RemainingTimeChanged();
}

void ChestWidget::RemainingTimeChanged() {
    const int left = _waitingTime ? _waitingTime->RemainingSeconds(DizaTime::UtcNowUnixFractionalSeconds()) : 0;
    if (left <= 0) return;
    SetActiveOf(RemainingTimeLabel, true);
    RemainingTimeLabel->SetText(
        Localized("WorldMap_Harbour_Description", StringUtils::TransformSecondsIntoTimeString(left)));
}

void ChestWidget::Refresh() {
    ShopItemPresenters fresh;
    for (const auto& item : _shopItems)
        if (auto now = MetaGameInstaller::Resolve<IViewPresenter>().GetShopItem(item->Id()))
            fresh.push_back(std::move(now));
    Show(_category, std::move(fresh));
}

void ChestWidget::Cleanup() {
    for (const Offer& offer : std::exchange(_offers, {}))
        if (offer.button) offer.button->Dispose();
    if (const auto item = std::exchange(_followedItem, nullptr)) item->UnregisterAvailabilityChanges(*this);
    _waitingTime = nullptr;
}

void ChestWidget::Dispose() {
    Cleanup();
    DestroyView(_dropChances);
    DizaUIWidget::Dispose();
}

void ChestWidget::ShowShip() {
    IResourcesManager& resources = UiUtils::ResourcesManager();
    resources.InstantiatePrefabAt(
        resources.Get<engine::SceneObject>(HarbourLooks().GetDewHarborShipWithCategory(_category)), {}, ShipContainer);
}

void ChestWidget::SetAnimationDelay(float seconds) {
    for (const auto& tween : Tweens) tween->SetDelay(seconds);
}

void ChestWidget::ShowDropRatesInfoPopup() {
    const auto ship = MainGameInstaller::Resolve<GameModel>().Config().ConfigFile()->shipContent.Get(
        HarbourLooks().GetDewHarborShipNameFrom(_category));
    const auto chances =
        ship ? ship->ByVorgauntLevel.Get(std::to_string(HarbourCustomer()->player->vorgauntLevel)) : nullptr;
    if (!chances) return;
    if (!_dropChances)
        _dropChances = CreateHiddenView<DewHarborShipsRewardInfoPopupView>(HarbourLooks().ShipDropChancesPrefab);
    _dropChances->Initialize({chances->Rewards, _category});
}

void ChestWidget::HandleOnClicked(ButtonWithCostWidget& button) {
    const auto offer = std::ranges::find_if(_offers, [&](const Offer& one) { return one.button.Get() == &button; });
    if (offer == _offers.end() || !OnPressed) return;
    MetaGameInstaller::Resolve<WorldMapViewController>().DisableInteraction();
    CallIfSet(OnPressed, offer->item);
}

}  // namespace Diza
