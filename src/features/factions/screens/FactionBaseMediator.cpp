#include "features/factions/screens/FactionBaseMediator.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "engine/Player.h"
#include "engine/ui/UIPanel.h"
#include "features/factions/energy/FactionEnergyPopupView.h"
#include "frame/Follow.h"
#include "frame/IAudioService.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/tracking/TrackingService.h"
#include "meta/presenters/CostPresenter.h"
#include "model/player/IResourceController.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/rewards/feedback/ParticleVelocityAttractor.h"
#include "ui/views/ScreenViewManager.h"

namespace Diza {

namespace {

const char* CurrencySourceOf(FactionEnergyPopupSource source) {
    switch (source) {
    case FactionEnergyPopupSource::PurchaseButton:
        return "faction_energy_purchase";
    case FactionEnergyPopupSource::Battle:
        return "faction_battle";
    case FactionEnergyPopupSource::Farm:
        return "faction_farm";
    }
    return "";
}

}  // namespace

void FactionBaseMediator::CreateViews() { _services.screenViews.ToggleWorldMapCam(false); }

void FactionBaseMediator::OnExit(bool isReentry) {
    _subscriptions.clear();
    if (!isReentry) _services.screenViews.ToggleWorldMapCam(true);
    TrackPopup("hide", StopViewTimeTracking());
}

void FactionBaseMediator::Dispose() {
    _subscriptions.clear();
    TryToDestroy(_energyPopupView.Get());
}

const FactionAssetSettings& FactionBaseMediator::Assets() const {
    return *_services.assetSettings.FactionAssetSettings;
}

engine::SceneObject& FactionBaseMediator::InstantiateAsset(const AssetReference& source,
                                                           engine::SceneObject* parent) const {
    engine::SceneObject& copy =
        MainGameInstaller::InstantiateTemplate(*_services.resources.Get<engine::SceneObject>(source));
    copy.SetParent(parent ? parent : &UiUtils::RootPanel().Object(), engine::Keep::Local);
    return copy;
}

void FactionBaseMediator::TryToDestroy(const engine::Component* view) {
    if (view) view->Object().Destroy();
}

// Energy

void FactionBaseMediator::CreateEnergyPopupView() {
    if (_energyPopupView) return;
    _energyPopupView = CreateView<FactionEnergyPopupView>(Assets().EnergyPurchasePopup());
    _energyPopupView->CloseButtonClicked.Add(this, &FactionBaseMediator::HideEnergyPopupView);
    _energyPopupView->PurchaseButtonClicked.Add(this, &FactionBaseMediator::OnPurchaseEnergyPopup);
    _energyPopupView->Hide();
}

void FactionBaseMediator::HideEnergyPopupView() {
    if (_energyPopupView) _energyPopupView->Hide();
}

void FactionBaseMediator::ShowPurchaseEnergyPopupView(FactionEnergyPopupSource source) {
    _energyPopupView->Show();
    _energyLack = {};
    _energyOffer = Follow(
        _energyPopupView.Get(), [this, source] { return _services.energyPopupData.GetViewData(source); },
        [this](const FactionEnergyPopupViewData& data) { _energyPopupView->Initialize(data); });
}

bool FactionBaseMediator::ShowPurchaseEnergyPopupIfNecessary(int energyCost, FactionEnergyPopupSource source) {
    if (_factionService.HasEnoughEnergy(energyCost)) return false;
    ShowPurchaseEnergyPopupView(source);
    // Supplies grow while the player thinks about it.
    _energyLack = Follow(
        _energyPopupView.Get(), [this, energyCost] { return _factionService.HasEnoughEnergy(energyCost); },
        [this](bool isEnough) {
            if (isEnough) HideEnergyPopupView();
        });
    return true;
}

void FactionBaseMediator::OnPurchaseEnergyPopup(FactionEnergyPopupSource source) {
    const auto price = [factions = Ref(&_factionService)] { return factions->GetEnergyPurchasePremiumCost(); };
    HideEnergyPopupView();
    if (price() <= _services.resourceController.GetAvailableAmount("hardCurrency"))
        return _factionService.PurchaseEnergy();
    _services.popups.ShowNotEnoughDiamondsPopup(Make<CostPresenter>("hardCurrency", price), CurrencySourceOf(source));
}

void FactionBaseMediator::ShowEnergyFX(const engine::Transform& energyTransform) {
    _services.audio.Play2DSound(Assets().SfxEnergyPurchase());
    const Ref<engine::SceneObject> counter = energyTransform.Object();
    _services.resources.LoadAsync<engine::SceneObject>(
        Assets().EnergyFX(), Guard(this, [this, counter](Ref<engine::SceneObject> source) {
            if (!counter || !_energyPopupView) return;
            const auto sparks = _services.resources.InstantiatePrefab<ParticleVelocityAttractor>(source);
            sparks->Object().SetParent(counter.Get(), engine::Keep::Local);
            const Vec3 button =
                counter->Transform().PointToLocal(_energyPopupView->PurchaseButtonTransform().Position());
            sparks->Transform().SetLocalPosition({button.x, button.y, -5});
            sparks->FixSortOrder();
            sparks->SetTarget(counter);
        }));
}

// Analytics

void FactionBaseMediator::TrackPopup(const std::string& action, const std::string& duration) const {
    TrackingData data = {{"window_name", _factionWindowName}, {"action", action}, {"element", ""}};
    if (!duration.empty()) data.Add("duration", duration);
    TrackingService::Track("popup", std::move(data));
}

void FactionBaseMediator::StartViewTimeTracking() { _trackingViewTime = engine::Player::Clock().RealTime(); }

std::string FactionBaseMediator::StopViewTimeTracking() {
    const std::optional<double> start = std::exchange(_trackingViewTime, std::nullopt);
    return start ? std::to_string(FloorToInt((engine::Player::Clock().RealTime() - *start) * 1000)) : "";
}

}  // namespace Diza
