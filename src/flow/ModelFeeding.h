#pragma once
#include "base/Ptr.h"

namespace engine {
class SignalBus;
}

namespace Diza {

class AbilitiesController;
class ExpeditionsController;
class FeatureController;
class FeaturesUnlockController;
class GameConfig;
class GameModel;
class GearScoreController;
class ICostCurvesController;
class IDailyOfferService;
class IEventService;
class IInstantCurrencyController;
class ILoadingScreenService;
class ISupplyController;
class ItemFusionController;
class ItemsController;
class ITutorialService;
class LeaderboardsController;
class MetaDataController;
class ProvinceController;
class RegimentsController;
class ResourceController;
class ScalarTablesController;
class ShopController;
class SubscriptionController;
class TrackingController;
class UnitsDatabase;
class WorldMapController;
struct ParsedConfigFile;

/// Gives everything that has been loaded to the controllers that work with it. It is created for one load, by the
/// container of the meta game, which fills the members.
struct ModelFeeding {
    AbilitiesController& abilities;
    ICostCurvesController& costCurves;
    IDailyOfferService& dailyOffer;
    IEventService& events;
    ExpeditionsController& expeditions;
    FeatureController& features;
    FeaturesUnlockController& featureLocks;
    ItemFusionController& fusion;
    GameConfig& gameConfig;
    GameModel& gameModel;
    GearScoreController& gearScores;
    IInstantCurrencyController& instantCurrency;
    ItemsController& items;
    LeaderboardsController& leaderboards;
    ILoadingScreenService& loadingScreens;
    MetaDataController& metaData;
    ProvinceController& provinces;
    RegimentsController& regiments;
    ResourceController& resources;
    ScalarTablesController& scalarTables;
    ShopController& shop;
    engine::SignalBus& signals;
    SubscriptionController& subscription;
    ISupplyController& supplies;
    TrackingController& tracking;
    ITutorialService& tutorials;
    UnitsDatabase& units;
    WorldMapController& worldMap;

    void LoadConfig(const ParsedConfigFile& config) const;
    void LoadUserState() const;
};

}  // namespace Diza
