#pragma once
#include "base/Event.h"
#include "features/worldmap/exploration/ProvinceExplorationHandler.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IResourcesManager;
class MapLand;
struct ProvinceDiscoveredSignal;
struct ProvinceUnlockStartedSignal;
struct ProvinceUnlockedSignal;

/// The marker of one province: a 3D exclamation mark, and the button that follows it.
class ExplorationIndicator final : public base::Object {
public:
    ExplorationIndicator(IResourcesManager& resourcesManager, engine::SignalBus& signalBus)
        : _resourcesManager(resourcesManager), _signalBus(signalBus) {}

    void Show(Ptr<IProvincePresenter> province, const Vec3& worldPosition, Ref<engine::SceneObject> uiContainer,
              MapLand& land);
    void Hide();
    void FinishedUnlock() { SetHighlighted(false); }
    void FinishedDiscovery() { SetHighlighted(false); }

    const Ptr<IProvincePresenter>& Province() const { return _province; }

    std::function<void(const Ptr<IProvincePresenter>&)> OnButtonClicked;

private:
    void OnUnlockStarted(const ProvinceUnlockStartedSignal& signal);
    void OnUnlocked(const ProvinceUnlockedSignal& signal);
    void OnDiscovered(const ProvinceDiscoveredSignal& signal);

    ProvinceExplorationHandler& CreateMarker(bool showsExclamation);
    void ShowRunning();
    void SetHighlighted(bool highlighted);

    IResourcesManager& _resourcesManager;
    engine::SignalBus& _signalBus;
    std::vector<Subscription> _hooks;

    Ptr<IProvincePresenter> _province;
    Vec3 _displayPosition;
    Ref<engine::SceneObject> _uiContainer;
    Ref<MapLand> _land;
    Ref<engine::SceneObject> _marker;
    Ref<ProvinceExplorationHandler> _widget;
};

}  // namespace Diza
