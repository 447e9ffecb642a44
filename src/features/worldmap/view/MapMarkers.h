#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include <string>
#include <vector>

namespace engine {
class Collider;
class Container;
class SceneObject;
}  // namespace engine

namespace Diza {

class APlayableMission;
class IMissionCacheService;
class MapLand;
class MasterAssetSettings;
class MissionElement;
class PointOfInterestElement;
class ProvinceController;
class WorldMapController;
class WorldMapElement;
struct PointOfInterest;

/// The battles and sites that stand on the open map. They follow the player's world, so raiders, returning bosses and
/// freed sites appear without a new visit.
class MapMarkers final : public base::Object {
public:
    MapMarkers(MapLand& land, WorldMapController& world, ProvinceController& provinces,
               IMissionCacheService& missionCache, MasterAssetSettings& settings, engine::Container& container)
        : _land(land),
          _world(world),
          _provinces(provinces),
          _missionCache(missionCache),
          _settings(settings),
          _container(container) {}

    /// `labels` becomes the parent of the nameplates.
    void Open(Ref<engine::SceneObject> labels, base::Object& visit);
    void Close();

    /// Takes the id of a point of interest or of its shire.
    Ptr<PointOfInterestElement> GetPoiElement(std::string_view id) const;
    /// Returns null if no battle or site has this collider.
    const std::string* ShireOf(const engine::Collider* indicator) const { return _indicatorCollider.Find(indicator); }
    /// Replaces the shire's element but keeps its indicator.
    void CreateMissionElement(const Ptr<APlayableMission>& mission);
    void UpdatePOIs();
    void SetIndicatorVisibility(std::string_view shireId, bool visible);
    void RefreshSkullsOfShire(const std::string& shireId);

    void SelectShire(std::string_view shireId);
    void DeselectCurrentlySelectedShire();
    static void SetIndicatorState(const Ref<engine::SceneObject>& indicator, bool selected);

private:
    /// What the markers and colours of a shire depend on.
    struct ShireFacts {
        std::string id, missionId, battleType;
        bool isReachable, isBlocked;
        bool operator==(const ShireFacts&) const = default;
    };

    void LoadAndPlaceProgressObjects();
    void CreatePointOfInterestElement(const Ptr<PointOfInterest>& poi);
    void LoadAndPlaceProgressObject(WorldMapElement& element);
    /// Returns whether the site waits for the exploration of its province.
    bool IsBlocked(const PointOfInterest& poi) const;
    std::vector<ShireFacts> Shires() const;
    void UpdateShires(const std::vector<ShireFacts>& shires);
    void UpdateShire(const std::string& shireId);
    void RemoveBattle(const std::string& shireId);

    MapLand& _land;
    WorldMapController& _world;
    ProvinceController& _provinces;
    IMissionCacheService& _missionCache;
    MasterAssetSettings& _settings;
    engine::Container& _container;

    // These are valid while the map is open.
    Ref<engine::SceneObject> _labels;
    Ref<engine::SceneObject> _progressObjectHolder;
    OrderedMap<std::string, Ptr<MissionElement>> _missionElements;      // by shire id
    OrderedMap<std::string, Ptr<PointOfInterestElement>> _poiElements;  // by the site's id
    OrderedMap<std::string, Ref<engine::SceneObject>> _battleDetailsIndicators;
    OrderedMap<const engine::Collider*, std::string> _indicatorCollider;
    Ref<engine::SceneObject> _currentIndicator;
    std::vector<ShireFacts> _shownShires;
};

}  // namespace Diza
