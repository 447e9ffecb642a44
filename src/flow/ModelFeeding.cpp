#include "flow/ModelFeeding.h"
#include "features/briefing/expeditions/ExpeditionsController.h"
#include "features/offers/subscription/SubscriptionController.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "features/shop/items/ShopController.h"
#include "features/worldmap/model/WorldMapController.h"
#include "features/worldmap/provinces/ProvinceController.h"
#include "flow/playersNotes.h"
#include "frame/ILoadingScreenService.h"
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

void ModelFeeding::LoadConfig(const ParsedConfigFile& config) const {
    const ParsedGameConfig& game = *config.gameconfig;
    const ParsedConversionRates& rates = *config.conversionRates;

    supplies.LoadHCTypeFromConfig(game.hardCurrencyResource);

    costCurves.AddMultipleCostCurves(config.cost_curves);
    if (config.regimentItemRarities) costCurves.AddMultipleCostCurves(config.regimentItemRarities->costCurves);
    costCurves.AddSingleCostCurve(config.factions->factionEnergyCap);
    instantCurrency.LoadFromConfig(
        game.mapConfig->provinceUnlockInstantFinishCostCurveId, game.regimentUpgrades->instantFinishCostCurveId,
        rates.itemUpgrade->instantFinishCostCurveId, rates.regimentRecovery->instantFinishCostCurveId,
        rates.instantFinish->costCurve, rates.instantBuy->costCurves);

    regiments.Init(*rates.regimentXp);
    regiments.LoadRegimentsFromConfig(config);
    scalarTables.LoadScalarTablesFromConfig(config.scalarTables);
    abilities.Clear();
    abilities.LoadAbilities(config.abilities);

    items.Clear();
    items.LoadItemConfigs(config.items);
    items.LoadRegimentItemsFromConfig(config.regimentItems);
    items.LoadRarityLevelRestrictionsFromConfig(game.itemConfig->rarities);

    gameConfig.LoadFromConfig(game);
    resources.LoadFromConfig(game.resourceCaps);
    worldMap.Init(gameConfig.BattleConfig()->Types, config.poi);
    shop.LoadShopFromConfig(config.shop);
    signals.Fire(LoadGoldShopProductsSignal{});
    units.LoadUnitsFromConfig(config.units_database);
    provinces.LoadProvincesFromConfig(config.provinces);
    tutorials.AddTutorials(TutorialConfiguration::GetTutorials(config.tutorials));
    gameConfig.LoadBattleConfig(*config.battleconfig);
    loadingScreens.LoadConfig(gameConfig.LoadingScreens());

    const ItemUpgradeConversionRates itemUpgradeRates(*rates.itemUpgrade);
    fusion.Init(scalarTables, itemUpgradeRates, items, resources);
    fusion.LoadRaritiesFromConfig(game.itemConfig->rarities);
    gearScores.Init(itemUpgradeRates);

    leaderboards.SetConfig(config.leaderboard);
    features.LoadGlobalUnlocks(game.globalUnlocks);
    LocalizationManager::LoadLanguageCodes(config.i18n->locale2pinnedTranslationHash.Keys());
    if (config.events) signals.Fire(EventConfigurationsLoadedSignal{events.GetScheduledEvents()});

    LoadUserState();
}

void ModelFeeding::LoadUserState() const {
    const Ptr<ParsedUserState> state = gameModel.User().State();
    const Ptr<ParsedConfigFile> config = gameModel.Config().ConfigFile();

    ChangePlayersNotes(IdentityPreferences::UserId(), tutorials);
    signals.Fire(ParsedUserStateReloadedSignal{state});

    items.LoadItemConfigs(config->items);
    items.LoadItemsFromUserState(state->itemStates, state->transientState->lockedRegimentItems);
    regiments.LoadRegimentsFromUserState(*state, true);
    supplies.LoadSuppliesFromUserState(state->resources);
    worldMap.LoadFromUserState();
    provinces.LoadFromUserState(*state->world);
    tutorials.LoadFromUserState(state->tutorialStates);
    metaData.LoadFromUserState(state->metaData);
    shop.LoadShopDetailsFromState(state->transientState->shopItemDetails);
    dailyOffer.LoadFromUserState();
    featureLocks.LoadUnlocks(state->unlocks, config->gameconfig->globalUnlocks);
    fusion.ContinueItemFusingFromUserState(state->queues->itemStates);
    provinces.ContinueProvinceUnlockFromUserState(state->queues->provinces);
    tracking.Start();
    expeditions.OnModelReloaded(gameModel.User());
    subscription.Init();

    signals.Fire(GameStateUpdatedAfterUserStateWasReloaded{state});
}

}  // namespace Diza
