#include "features/briefing/harbour/ChestWidget.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/DewHarborSettings.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "base/numbers.h"
#include "engine/animation/Tween.h"
#include "engine/ui/UIGrid.h"
#include "features/briefing/harbour/shipDropChances.h"
#include "features/worldmap/view/WorldMapViewController.h"
#include "foundation/StringUtils.h"
#include "foundation/time/DizaTime.h"
#include "frame/Callback.h"
#include "frame/Follow.h"
#include "frame/features/FeatureType.h"
#include "frame/features/IFeatureController.h"
#include "meta/presenters/ICostPresenter.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/featureRecords.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/utils/hiddenViews.h"
#include "ui/utils/optionalParts.h"
#include "ui/utils/teardown.h"

namespace Diza {

namespace {

std::string FreeCargoLabel(int vouchers, bool isFree) {
    const int count = vouchers + isFree;
    const std::string free = Localized("gatcha_free_cost");
    return count < 2 ? free : free + " (" + std::to_string(count) + ")";
}

}  // namespace

void ChestWidget::Show(std::string category, ShopItemPresenters shopItems) {
    _category = std::move(category);
    _shipIds.clear();
    for (const auto& item : shopItems) _shipIds.push_back(item->Id());

    const bool bringsZerud = _category != "gatcha1" && _features->IsFeatureUnlocked(FeatureType::ZerudPlayerRegiment);
    TitleLabel->SetText(Localized(_category + "_title"));
    DescriptionLabel->SetText(Localized(_category + (bringsZerud ? "_description_zerud" : "_description")));

    _offersFollowed = Follow(this, &ChestWidget::Cargos, &ChestWidget::ShowOffers);
    _countdownFollowed = Follow(this, &ChestWidget::SecondsToFreeCargo, &ChestWidget::ShowCountdown);
}

/// The ships with their prices of now.
ShopItemPresenters ChestWidget::Ships() const {
    ShopItemPresenters ships;
    for (const std::string& id : _shipIds)
        if (auto ship = _presenter->GetShopItem(id)) ships.push_back(std::move(ship));
    return ships;
}

std::vector<ChestWidget::Cargo> ChestWidget::Cargos() const {
    std::vector<Cargo> cargos;
    for (const auto& ship : Ships()) {
        Cargo cargo{ship->Id(), ship->Unlocked(), ship->IsFree(), ship->Vouchers(), {}};
        for (const auto& cost : ship->Cost()) cargo.prices.push_back(RoundToInt(cost->Amount()));
        cargos.push_back(std::move(cargo));
    }
    return cargos;
}

void ChestWidget::ShowOffers() {
    RemoveButtons();
    const ShopItemPresenters ships = Ships();
    const bool isOnSale = std::ranges::any_of(ships, [](const auto& ship) { return ship->Unlocked(); });
    ComingSoonContainer->SetActive(!isOnSale);
    GeneralContainer->SetActive(isOnSale);
    if (isOnSale) CreateButtons(ships);
}

// When the last cargo costs nothing, it is the only offer.
void ChestWidget::CreateButtons(const ShopItemPresenters& ships) {
    if (ships.back()->CostsNothing())
        CreateButton(ships.back());
    else
        for (const auto& ship : ships)
            CreateButton(ship).AdditionalLabel->SetText(Localized(ship->Id() + "_BuyButton"));
    ButtonGrid->Reposition();
}

ButtonWithCostWidget& ChestWidget::CreateButton(const Ptr<IShopItemPresenter>& item) {
    const auto button = UiUtils::ResourcesManager().CreateInstanceFromPath<ButtonWithCostWidget>(
        UiUtils::Templates().BUTTON_WITH_COST_WIDGET, ButtonGrid->Object());
    button->Object().SetName("Buy_" + item->Id());
    button->Init({.ShowAdditionalLabel = !item->IsFree(), .Show_Free_LabelWhenCostIsFree = true});
    button->SetCostPresenter(item->Cost());
    if (const int vouchers = item->Vouchers(); vouchers > 0) {
        for (const Ptr<ICostPresenter>& cost : item->Cost()) button->SetCostPresenter(cost, true);
        button->AdditionalLabelGroup->SetActive(false);
        button->FreeCostLabel->SetText(FreeCargoLabel(vouchers, item->IsFree()));
    }
    button->RegisterClickObserver(*this);
    _offers.push_back({button, item});
    return *button;
}

int ChestWidget::SecondsToFreeCargo() const {
    const ShopItemPresenters ships = Ships();
    if (ships.empty() || ships.back()->CostsNothing()) return 0;
    for (const auto& ship : ships)
        if (const int next = ship->NextWindowAt()) return std::max(0, DizaTime::CalculateRemainingTime(next));
    return 0;
}

void ChestWidget::ShowCountdown(int seconds) {
    SetActiveOf(RemainingTimeLabel, seconds > 0);
    RemainingTimeLabel->SetText(
        Localized("WorldMap_Harbour_Description", StringUtils::TransformSecondsIntoTimeString(seconds)));
}

void ChestWidget::RemoveButtons() {
    for (const Offer& offer : std::exchange(_offers, {}))
        if (offer.button) offer.button->Dispose();
}

void ChestWidget::Dispose() {
    _offersFollowed.End();
    _countdownFollowed.End();
    RemoveButtons();
    DestroyView(_dropChances);
    DizaUIWidget::Dispose();
}

void ChestWidget::ShowShip() {
    IResourcesManager& resources = UiUtils::ResourcesManager();
    resources.InstantiatePrefabAt(
        resources.Get<engine::SceneObject>(_settings->DewHarborSettings->GetDewHarborShipWithCategory(_category)), {},
        ShipContainer);
}

void ChestWidget::SetAnimationDelay(float seconds) {
    for (const auto& tween : Tweens) tween->SetDelay(seconds);
}

void ChestWidget::ShowDropRatesInfoPopup() {
    const auto ship = _gameModel->Config().ConfigFile()->shipContent.Get(
        _settings->DewHarborSettings->GetDewHarborShipNameFrom(_category));
    const auto chances =
        ship ? ship->ByVorgauntLevel.Get(std::to_string(_gameModel->User().State()->player->vorgauntLevel)) : nullptr;
    if (!chances) return;
    if (!_dropChances)
        _dropChances =
            CreateHiddenView<DewHarborShipsRewardInfoPopupView>(_settings->DewHarborSettings->ShipDropChancesPrefab);
    _dropChances->Initialize({chances->Rewards, _category, *_settings->DewHarborSettings});
}

void ChestWidget::HandleOnClicked(ButtonWithCostWidget& button) {
    const auto offer = std::ranges::find_if(_offers, [&](const Offer& one) { return one.button.Get() == &button; });
    if (offer == _offers.end() || !OnPressed) return;
    _mapView->DisableInteraction();
    CallIfSet(OnPressed, offer->item);
}

}  // namespace Diza
