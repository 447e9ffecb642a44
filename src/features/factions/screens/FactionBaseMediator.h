#pragma once
#include "assets/references/AssetReference.h"
#include "engine/container/Container.h"
#include "engine/container/SignalBus.h"
#include "engine/scene/Component.h"
#include "features/factions/energy/FactionEnergyPopupViewData.h"
#include "ui/screens/BaseUI.h"

namespace Diza {

class FactionAssetSettings;
class FactionEnergyPopupView;
class IAudioService;
class IPopupFactory;
class IResourceController;
class IResourcesManager;
class ITrackLoadingTimeService;
class IUIExecutor;
class MasterAssetSettings;
class ScreenViewManager;

/// The services that both faction screens use.
struct FactionScreenServices final : base::Object {
    FactionScreenServices(IResourcesManager& resources, MasterAssetSettings& assetSettings, IFactionService& factions,
                          IPopupFactory& popups, engine::SignalBus& signals,
                          IFactionEnergyPopupViewDataProvider& energyPopupData, IResourceController& resourceController,
                          ITrackLoadingTimeService& loadingTimes, ScreenViewManager& screenViews, IAudioService& audio)
        : resources(resources),
          assetSettings(assetSettings),
          factions(factions),
          popups(popups),
          signals(signals),
          energyPopupData(energyPopupData),
          resourceController(resourceController),
          loadingTimes(loadingTimes),
          screenViews(screenViews),
          audio(audio) {}

    IResourcesManager& resources;
    MasterAssetSettings& assetSettings;
    IFactionService& factions;
    IPopupFactory& popups;
    engine::SignalBus& signals;
    IFactionEnergyPopupViewDataProvider& energyPopupData;
    IResourceController& resourceController;
    ITrackLoadingTimeService& loadingTimes;
    ScreenViewManager& screenViews;
    IAudioService& audio;
};

/// What the tavern and the story screen share: buying energy, covering the world map, and their analytics.
class FactionBaseMediator : public BaseUI,
                            public IUIStateHandler<Ref<IUIExecutor>, Callback>,
                            public engine::IDisposable {
public:
    void OnExit(bool isReentry) override;
    void Dispose() override;

protected:
    FactionBaseMediator(FactionScreenServices& services, std::string windowName)
        : _services(services), _factionService(services.factions), _factionWindowName(std::move(windowName)) {}

    virtual void OnFactionEnergyPurchase() = 0;
    virtual void OnActiveFactionChanged() = 0;
    virtual void CreateViews();

    const FactionAssetSettings& Assets() const;
    /// A copy of a template that is in memory; without a parent under the UI root.
    engine::SceneObject& InstantiateAsset(const AssetReference& source, engine::SceneObject* parent = nullptr) const;
    template <class View>
    Ref<View> CreateView(const AssetReference& source, engine::SceneObject* parent = nullptr) const {
        return InstantiateAsset(source, parent).Get<View>();
    }
    static void TryToDestroy(const engine::Component* view);
    /// The method listens until the screen is left.
    template <class Signal, class Screen, class Method>
    void Listen(Screen* screen, Method method) {
        _subscriptions.push_back(_services.signals.Subscribe<Signal>(screen, method));
    }

    void CreateEnergyPopupView();
    void HideEnergyPopupView();
    void ShowPurchaseEnergyPopupView(FactionEnergyPopupSource source);
    /// True when the energy is too low, and the caller must stop.
    bool ShowPurchaseEnergyPopupIfNecessary(int energyCost, FactionEnergyPopupSource source);
    /// The sound of a purchase, and sparks that fly from the popup's button to the counter.
    void ShowEnergyFX(const engine::Transform& energyTransform);

    void TrackPopup(const std::string& action, const std::string& duration) const;
    void StartViewTimeTracking();
    /// Whole milliseconds; empty when nothing was measured.
    std::string StopViewTimeTracking();

    FactionScreenServices& _services;
    IFactionService& _factionService;
    Ref<IUIExecutor> _uiExecutor;
    Callback _onClosed;
    std::vector<Subscription> _subscriptions;

private:
    void OnPurchaseEnergyPopup(FactionEnergyPopupSource source);

    std::string _factionWindowName;
    Ref<FactionEnergyPopupView> _energyPopupView;
    std::optional<double> _trackingViewTime;  // the real time at which the measurement began
};

}  // namespace Diza
