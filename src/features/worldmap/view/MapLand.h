#pragma once
#include "base/Event.h"
#include "base/OrderedMap.h"
#include "features/worldmap/view/ShireView.h"
#include "model/config/DavorudadEventType.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class IAssetReference;
class IEventService;
class IFeatureController;
class IResourcesManager;
class IViewPresenter;
class MasterAssetSettings;
class WorldMapController;
class WorldMapViewHandler;

/// The land of the open map: the colours of its shires and provinces, and the props that change with the story. Calls
/// for an unknown shire do nothing.
class MapLand final : public base::Object {
public:
    MapLand(WorldMapController& world, IFeatureController& features, IEventService& events, IViewPresenter& presenters,
            engine::SignalBus& signals, MasterAssetSettings& settings, IResourcesManager& resources)
        : _world(world),
          _features(features),
          _events(events),
          _presenters(presenters),
          _signals(signals),
          _settings(settings),
          _resources(resources) {}

    /// Shows the land of the map's scene, and follows the live events until the visit ends.
    void Open(Ref<WorldMapViewHandler> handler, base::Object& visit);
    void Close();

    /// All shires of the scene, by name.
    const OrderedMap<std::string, Ptr<ShireView>>& Shires() const { return _shireViews; }
    Ptr<ShireView> ViewOf(std::string_view shireId) const { return _shireViews.Get(shireId); }
    /// Takes a triangle of the ground's mesh.
    const std::string& ShireAt(int triangle) const;
    /// Returns nothing for a province that the scene lacks.
    static std::optional<Vec3> CalculateProvincePosition(const std::string& provinceId);
    template <class Owner>
    void AddShireTappedAction(std::string_view shireId, Owner* owner, void (Owner::*action)(const std::string&)) {
        if (const Ptr<ShireView> view = ViewOf(shireId)) view->OnTap.Add(owner, action);
    }
    template <class Owner>
    void RemoveShireTappedAction(std::string_view shireId, Owner* owner, void (Owner::*action)(const std::string&)) {
        if (const Ptr<ShireView> view = ViewOf(shireId)) view->OnTap.Remove(owner, action);
    }

    // Colours

    void RefreshShireVisualStates();
    void RefreshShireVisualState(std::string_view shireId);
    /// Unlike RefreshShireVisualState, doesn't let the live events change the shire first.
    void RefreshStateOfShire(std::string_view shireId);
    void UpdatePVSEShire();
    void SetStateOfShire(std::string_view shireId, ShireState state);
    void HighlightShire(std::string_view shireId, ShireHighlightMode mode);
    void StopHighlightShire(std::string_view shireId);
    void UpdateProvinceBorder(std::string_view provinceId, bool show);

    // Props and effects

    void UpdateProgressProps();
    void ShowParticles(const IAssetReference& particles, std::string_view shireId);
    /// Shows where a battle has been won.
    void CelebrateVictory(std::string_view shireId);
    /// Shows the battles of a province that has just been discovered.
    void CelebrateProvince(std::string_view provinceId);

    // The state of shires in the model

    ShireState GetShireState(std::string_view shireId) const;
    bool ShireHasMission(std::string_view shireId) const;
    bool ShireMissionHasArmy(std::string_view shireId, std::string_view armyId) const;

private:
    void Build();
    void InitializeShireViews(ShireVisualStateManager& stateManager);
    void InitializeProvinceViews(ShireVisualStateManager& stateManager);
    void UpdateEventProps();
    /// The live events whose shires the player may enter now.
    std::vector<DavorudadEventType> OpenEvents() const;
    void Refresh(ShireView& view) const;

    WorldMapController& _world;
    IFeatureController& _features;
    IEventService& _events;
    IViewPresenter& _presenters;
    engine::SignalBus& _signals;
    MasterAssetSettings& _settings;
    IResourcesManager& _resources;

    // These are valid while the map is open.
    std::vector<Subscription> _subscriptions;
    Ref<WorldMapViewHandler> _handler;
    Ref<BatchedWorldMapInfo> _info;
    Ref<engine::SceneObject> _particleObjectHolder;
    OrderedMap<std::string, Ptr<ShireView>> _shireViews;
    OrderedMap<std::string, ProvinceView> _provinceViews;
};

}  // namespace Diza
