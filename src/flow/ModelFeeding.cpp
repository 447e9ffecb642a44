#include "features/briefing/expeditions/ExpeditionsController.h"
#include "features/offers/subscription/SubscriptionController.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/shop/items/ShopController.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "flow/GameFlowManager.h"
#include "flow/playersNotes.h"
#include "frame/ILoadingScreenService.h"
#include "frame/composition/MainGameInstaller.h"
#include "frame/composition/MetaGameInstaller.h"
#include "frame/tracking/integrationSignals.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/economy/ICostCurvesController.h"
#include "meta/economy/IInstantCurrencyController.h"
#include "meta/economy/ISupplyController.h"
#include "meta/economy/ResourceController.h"
#include "meta/features/FeatureController.h"
#include "meta/features/FeaturesUnlockController.h"
#include "meta/forge/ItemFusionController.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFactions.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedConversionRates.h"
#include "model/config/ParsedGameConfig.h"
#include "model/config/equipmentRecords.h"
#include "model/config/featureRecords.h"
#include "model/items/GearScoreController.h"
#include "model/items/ItemsController.h"
#include "model/map/IEventService.h"
#include "model/player/MetaDataController.h"
#include "model/regiments/RegimentsController.h"
#include "model/registries/AbilitiesController.h"
#include "model/registries/GameConfig.h"
#include "model/registries/ScalarTablesController.h"
#include "model/registries/UnitsDatabase.h"
#include "model/signals/eventSignals.h"
#include "model/signals/shopSignals.h"
#include "model/state/ParsedTransientState.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedUserStateQueues.h"
#include "net/accounts/IdentityPreferences.h"
#include "services/tracking/TrackingController.h"
#include "tutorial/batches/TutorialConfiguration.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/presenters/shop/IDailyOfferService.h"

// The order of the calls matters: later controllers use what earlier ones have loaded.

namespace Diza {

void GameFlowManager::LoadConfig(const Ptr<ParsedConfigFile>& configFile) {
    using Root = MainGameInstaller;
    const ParsedConfigFile& config = *configFile;
    const ParsedGameConfig& game = *config.gameconfig;
    const ParsedConversionRates& rates = *config.conversionRates;

    Root::Resolve<ISupplyController>().LoadHCTypeFromConfig(game.hardCurrencyResource);

    auto& costCurves = Root::Resolve<ICostCurvesController>();
    costCurves.AddMultipleCostCurves(config.cost_curves);
    if (config.regimentItemRarities) costCurves.AddMultipleCostCurves(config.regimentItemRarities->costCurves);
    costCurves.AddSingleCostCurve(config.factions->factionEnergyCap);
    Root::Resolve<IInstantCurrencyController>().LoadFromConfig(
        game.mapConfig->provinceUnlockInstantFinishCostCurveId, game.regimentUpgrades->instantFinishCostCurveId,
        rates.itemUpgrade->instantFinishCostCurveId, rates.regimentRecovery->instantFinishCostCurveId,
        rates.instantFinish->costCurve, rates.instantBuy->costCurves);

    RegimentsController().Init(*rates.regimentXp);
    RegimentsController().LoadRegimentsFromConfig(config);
    auto& scalarTables = Root::Resolve<ScalarTablesController>();
    scalarTables.LoadScalarTablesFromConfig(config.scalarTables);
    AbilitiesController().Clear();
    AbilitiesController().LoadAbilities(config.abilities);

    auto& items = Root::Resolve<ItemsController>();
    items.Clear();
    items.LoadItemConfigs(config.items);
    items.LoadRegimentItemsFromConfig(config.regimentItems);
    items.LoadRarityLevelRestrictionsFromConfig(game.itemConfig->rarities);

    auto& gameConfig = Root::Resolve<GameConfig>();
    gameConfig.LoadFromConfig(game);
    ResourceController().LoadFromConfig(game.resourceCaps);
    WorldMapController().Init(gameConfig.BattleConfig()->Types, config.poi);
    ShopController().LoadShopFromConfig(config.shop);
    Root::Resolve<engine::SignalBus>().Fire(LoadGoldShopProductsSignal{});
    Root::Resolve<UnitsDatabase>().LoadUnitsFromConfig(config.units_database);
    MetaGameInstaller::Resolve<ProvinceController>().LoadProvincesFromConfig(config.provinces);
    Root::Resolve<ITutorialService>().AddTutorials(TutorialConfiguration::GetTutorials(config.tutorials));
    gameConfig.LoadBattleConfig(*config.battleconfig);
    Root::Resolve<ILoadingScreenService>().LoadConfig(gameConfig.LoadingScreens());

    const ItemUpgradeConversionRates itemUpgradeRates(*rates.itemUpgrade);
    auto& itemFusion = Root::Resolve<ItemFusionController>();
    itemFusion.Init(scalarTables, itemUpgradeRates, items, ResourceController());
    itemFusion.LoadRaritiesFromConfig(game.itemConfig->rarities);
    Root::Resolve<GearScoreController>().Init(itemUpgradeRates);

    LeaderboardsCtrl().SetConfig(config.leaderboard);
    FeatureController().LoadGlobalUnlocks(game.globalUnlocks);
    LocalizationManager::LoadLanguageCodes(config.i18n->locale2pinnedTranslationHash.Keys());
    if (config.events)
        Root::Resolve<engine::SignalBus>().Fire(
            EventConfigurationsLoadedSignal{Root::Resolve<IEventService>().GetScheduledEvents()});

    ReloadUserState();
}

void GameFlowManager::ReloadUserState() {
    using Root = MainGameInstaller;
    auto& signals = Root::Resolve<engine::SignalBus>();
    auto& gameModel = Root::Resolve<GameModel>();
    const Ptr<ParsedUserState> state = gameModel.User().State();
    const Ptr<ParsedConfigFile> config = gameModel.Config().ConfigFile();

    ChangePlayersNotes(IdentityPreferences::UserId(), Root::Resolve<ITutorialService>());
    signals.Fire(ParsedUserStateReloadedSignal{state});

    auto& items = Root::Resolve<ItemsController>();
    items.LoadItemConfigs(config->items);
    items.LoadItemsFromUserState(state->itemStates, state->transientState->lockedRegimentItems);
    RegimentsController().LoadRegimentsFromUserState(*state, true);
    Root::Resolve<ISupplyController>().LoadSuppliesFromUserState(state->resources);
    WorldMapController().LoadFromUserState();
    auto& provinces = MetaGameInstaller::Resolve<ProvinceController>();
    provinces.LoadFromUserState(*state->world);
    Root::Resolve<ITutorialService>().LoadFromUserState(state->tutorialStates);
    MetaDataController().LoadFromUserState(state->metaData);
    ShopController().LoadShopDetailsFromState(state->transientState->shopItemDetails);
    MetaGameInstaller::Resolve<IDailyOfferService>().LoadFromUserState();
    FeaturesUnlockController().LoadUnlocks(state->unlocks, config->gameconfig->globalUnlocks);
    Root::Resolve<ItemFusionController>().ContinueItemFusingFromUserState(state->queues->itemStates);
    provinces.ContinueProvinceUnlockFromUserState(state->queues->provinces);
    TrackingController().Start();
    ExpeditionsController().OnModelReloaded(gameModel.User());
    MetaGameInstaller::Resolve<SubscriptionController>().Init();

    signals.Fire(GameStateUpdatedAfterUserStateWasReloaded{state});
}

}  // namespace Diza
