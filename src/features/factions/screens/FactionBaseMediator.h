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
    /// What the player last saw on either screen. Its counter counts on from there, so each gain is celebrated once.
    std::optional<FactionEnergyData> seenEnergy;
};

/// The common base of the tavern and the story screen. It sells energy, covers the world map and records analytics.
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
    /// Copies a template that is loaded already. Without a parent, the copy is placed under the UI root.
    engine::SceneObject& InstantiateAsset(const AssetReference& source, engine::SceneObject* parent = nullptr) const;
    template <class View>
    Ref<View> CreateView(const AssetReference& source, engine::SceneObject* parent = nullptr) const {
        return InstantiateAsset(source, parent).Get<View>();
    }
    static void TryToDestroy(const engine::Component* view);
    /// Calls the method for each such signal until the screen is left.
    template <class Signal, class Screen, class Method>
    void Listen(Screen* screen, Method method) {
        _subscriptions.push_back(_services.signals.Subscribe<Signal>(screen, method));
    }

    /// Lets the counter of a screen that opens begin with what the player saw last.
    template <class View>
    void ShowSeenEnergy(View& view) {
        if (_services.seenEnergy) view.SetEnergy(*_services.seenEnergy);
    }
    void RememberSeenEnergy() { _services.seenEnergy = _factionService.GetFactionEnergy(); }
    void CreateEnergyPopupView();
    void HideEnergyPopupView();
    void ShowPurchaseEnergyPopupView(FactionEnergyPopupSource source);
    /// Returns true when there isn't enough energy. The caller must then stop.
    bool ShowPurchaseEnergyPopupIfNecessary(int energyCost, FactionEnergyPopupSource source);
    /// Plays the sound of a purchase, with sparks that fly from the popup's button to the counter.
    void ShowEnergyFX(const engine::Transform& energyTransform);

    void TrackPopup(const std::string& action, const std::string& duration) const;
    void StartViewTimeTracking();
    /// Returns the time in whole milliseconds, or an empty text when nothing was measured.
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
    Subscription _energyOffer, _energyLack;
    std::optional<double> _trackingViewTime;  // when the measurement started, in real time
};

}  // namespace Diza
