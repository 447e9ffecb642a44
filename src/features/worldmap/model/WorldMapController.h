#pragma once
#include "base/Object.h"
#include "base/OrderedMap.h"
#include "engine/container/parameters.h"
#include "meta/rewards/Reward.h"
#include "model/map/IWorldMap.h"
#include "model/map/PointOfInterest.h"
#include "model/map/Shire.h"
#include "model/registries/GameConfig.h"

namespace Diza {

class APlayableMission;
class GameModel;
class IStartNewBattleService;
struct BattleTypeConfig;
struct MissionServices;
struct ParsedPlayableShire;

/// The world map's shires, sites and missions, all by shire id and in the configuration's order. It observes nothing:
/// code that changes the player's world must load it again. Lookups return null for an unknown id.
class WorldMapController final : public base::Object, public IWorldMap {
public:
    using Shires = std::vector<Ptr<Shire>>;
    using TypesConfig = GameConfig::GameConfigBattleConfig::TypesConfig;

    static constexpr std::string_view CrushingID = "crushing";

    WorldMapController(GameModel& gameModel, const Reward::Factory& rewardFactory,
                       const MissionServices& missionServices,
                       engine::Lazy<IStartNewBattleService> startNewBattleService)
        : _gameModel(gameModel),
          _rewardFactory(rewardFactory),
          _missionServices(missionServices),
          _startNewBattleService(std::move(startNewBattleService)) {}

    /// Replaces the shires. A shire that has a point of interest keeps it.
    void Init(Ptr<TypesConfig> battleTypesConfig,
              const std::vector<Ptr<ParsedPointOfInterestConfig>>& parsedPOIConfigs);
    void InitShires();
    /// Updates the shires and replaces their missions.
    void LoadFromUserState();
    /// Returns the shire's new mission, or null.
    Ptr<APlayableMission> LoadShireFromUserState(std::string_view shireId);

    Shires GetShires() const;
    Ptr<Shire> GetShire(std::string_view shireId) const { return _shires.Get(shireId); }
    const OrderedMap<std::string, Shires>& GetProvinces() const { return _provinces; }
    Shires GetShiresInProvince(std::string_view provinceID) const { return _provinces.Get(provinceID); }
    Ptr<BattleTypeConfig> GetBattleTypeConfigFromShire(const Shire& shire) const;

    const OrderedMap<std::string, Ptr<PointOfInterest>>& PointOfInterests() const { return _pointOfInterests; }
    Ptr<PointOfInterest> GetPointOfInterestForShire(std::string_view shireId) const {
        return _pointOfInterests.Get(shireId);
    }
    Ptr<PointOfInterest> GetPVSEPoi() const { return FirstPoiOfType(PointOfInterestType::PVSE); }
    Ptr<PointOfInterest> GetHarbourPoi() const { return FirstPoiOfType(PointOfInterestType::Harbour); }
    Ptr<PointOfInterest> GetExpeditionsPoi() const { return FirstPoiOfType(PointOfInterestType::SkyArch); }
    bool IsNameplateVisible(std::string_view shireId) const;
    bool IsPoiUnlocked(const PointOfInterest& poi) const;

    const OrderedMap<std::string, Ptr<APlayableMission>>& PlayableMissions() const override {
        return _playableMissions;
    }
    Ptr<APlayableMission> GetMission(std::string_view shireId) const { return _playableMissions.Get(shireId); }
    /// The id of a mission is that of its shire. A shire without a mission is an error.
    void StartMission(const std::string& missionID);
    bool IsLiberated(std::string_view shireId) const override;

private:
    Ptr<PointOfInterest> FirstPoiOfType(PointOfInterestType type) const;
    void ForgetVictoriesOfAnotherPlayer();
    Ptr<APlayableMission> LoadShire(const Ptr<Shire>& shire, const Ptr<ParsedPlayableShire>& playable);
    void TakeOverMission(Shire& shire, const ParsedPlayableShire& playable) const;

    GameModel& _gameModel;
    const Reward::Factory& _rewardFactory;
    const MissionServices& _missionServices;
    engine::Lazy<IStartNewBattleService> _startNewBattleService;
    Ptr<TypesConfig> _battleTypesConfig;
    OrderedMap<std::string, Ptr<Shire>> _shires;
    OrderedMap<std::string, Shires> _provinces;
    OrderedMap<std::string, Ptr<PointOfInterest>> _pointOfInterests;
    OrderedMap<std::string, Ptr<APlayableMission>> _playableMissions;
    std::string _userId;  // the player whose victories the points of interest remember
};

}  // namespace Diza
