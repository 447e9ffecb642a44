#include "support/game/ModelStage.h"
#include "foundation/json/JsonMapper.h"
#include "foundation/time/DizaTime.h"
#include "main/classes.h"
#include "meta/economy/CostCurvesController.h"
#include "meta/economy/InstantCurrencyController.h"
#include "meta/economy/ResourceController.h"
#include "meta/economy/SupplyController.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedConversionRates.h"
#include "model/config/ParsedGameConfig.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/items/GearScoreController.h"
#include "model/items/ItemUpgradeConversionRates.h"
#include "model/items/itemSignals.h"
#include "model/modelSignals.h"
#include "model/regiments/RegimentsController.h"
#include "model/regiments/RegimentsInstallerSubset.h"
#include "model/registries/GameConfig.h"
#include "model/registries/ScalarTablesController.h"
#include "model/state/ParsedTransientState.h"
#include "model/upgrades/RegimentUpgradesController.h"

namespace Diza {

const char* const ModelStage::SmallConfiguration = R"({
  "gameconfig": {
    "battleConfig": {"typeConfig": {"PVE": {"armyLoading": "CONFIG"}, "Bandits": {"armyLoading": "config"},
                                    "PVP": {"armyLoading": "userstateinvasion"}}},
    "itemConfig": {"rarities": [{"rarity": "Common", "minRegimenLevel": 1}, {"rarity": "Rare", "minRegimenLevel": 5}]},
    "mapConfig": {"initialShireId": "C01_T001"}, "regimentUpgrades": {"instantFinishCostCurveId": "wait"}},
  "conversionRates": {
    "itemUpgrade": {"itemValue": {"Common": {"gearScoreScalar": "gear"}, "Rare": {"gearScoreScalar": "gear"}}},
    "instantFinish": {"costCurve": "wait"}, "instantBuy": {"costCurves": {}},
    "regimentRecovery": {"instantFinishCostCurveId": "wait"}, "regimentXp": {"baseXpModifier": 1}},
  "cost_curves": [{"id": "wait", "curve": [[0, 0], [1024, 128]]}],
  "scalarTables": [{"scalarMapName": "gear", "scalarLvl": [10, 20, 30]}],
  "battleconfig": {"maxUnitsToBringByPlayer": 1, "maxUnitsToBringByPlayerExtended": 8,
                   "extendedSpawnsBattleTypes": ["Bandits"]},
  "factions": {"farmMaxAmount": 1}, "i18n": {"locale2pinnedTranslationHash": {}},
  "maps": {"ford": {"spawnPointSets": {"SpawnData": {"playerSpawnPointCount": 7, "aiSpawnPointCount": 2}}}},
  "regiment_templates": [{"id": "foot", "baseClass": "Pike", "unitRangeType": "melee", "initialStats": {"hp": 5}}],
  "regiments": [
    {"id": "pikes", "templateId": "foot", "tags": ["Faction2"], "possibleAbilities": ["a", "b", "c"],
     "availableUpgradeSets": ["drill", "later"], "promotions": [{"starLevel": 2}, {"starLevel": 1}]},
    {"id": "guards", "templateId": "foot", "tags": ["faction2"]},
    {"id": "monks", "templateId": "foot", "tags": ["Faction2"]}],
  "regimentUpgrades": [
    {"id": "men", "upgradeType": "stackSize", "artId": "card", "quality": "Common", "details": {"stackSizeIncrease": 2},
     "cost": {"resource": "gold", "amount": 30}, "revenue": {"resource": "gold", "amount": 10}},
    {"id": "mail", "upgradeType": "regimentStats", "artId": "card", "quality": "Rare",
     "details": {"stats": {"armor": 3, "lightningBonusMin": 9}}},
    {"id": "trick", "upgradeType": "genericAbility", "details": {"abilityId": "Rush"}}],
  "regimentUpgradeSets": [{"id": "drill", "upgrades": ["men", "mail"], "completionBonus": ["mail", "trick"]},
                          {"id": "later", "upgrades": ["men", "men"], "preconditions": {"unitLevel": 9}}],
  "items": [
    {"id": "spear", "itemSlot": "Weapon", "itemGroup": "Pole", "rarity": "Common",
     "stats": {"10": {"armor": 30}, "2": {"armor": 2}, "1": {"armor": 1}}},
    {"id": "halberd", "itemSlot": "Weapon", "itemGroup": "pole", "rarity": "Rare"},
    {"id": "flag", "itemSlot": "Banner", "itemGroup": "all", "rarity": "Common"}],
  "regimentItems": {"pikes": {"weaponType": "POLE"}, "guards": {}}
})";

const char* const ModelStage::SmallSession = R"({
  "setup": {"serverTime": 1900000000},
  "user": {
    "player": {"vorgauntLevel": 3},
    "resources": {"gold": {"stock": 100}, "hardCurrency": {"stock": 40}},
    "inventory": {"regimentUpgrades": [{"id": "men", "amount": 4}], "consumables": [{"id": "potion", "amount": 1}]},
    "regiments": {
      "pikes": {"name": "pikes", "template": "foot", "level": 4, "stackSize": 10, "recoveryPerUnit": 64, "dust": 7,
                "items": ["worn"], "stats": {"hp": 20, "xp": 3, "stackSize": 10}, "equipment": {"weapon": {"level": 9}},
                "upgradeSetStates": {"drill": {"state": "open", "upgrades": [
                  {"id": "0", "upgradeId": "men", "state": "open"}, {"id": "1", "upgradeId": "mail", "state": "finished"}]}}},
      "guards": {"name": "guards", "template": "foot", "level": 5, "stackSize": 6}},
    "itemStates": {"worn": {"itemId": "spear", "level": 2},
                   "a": {"itemId": "spear", "level": 1, "evolution": {"itemId": "halberd", "level": 1}},
                   "b": {"itemId": "spear", "level": 1}, "c": {"itemId": "spear", "level": 1}},
    "transientState": {"lockedRegiments": {"monks": {"name": "monks", "template": "foot", "items": ["staff"]}},
                       "lockedRegimentItems": {"staff": {"itemId": "spear", "level": 1}}}}
})";

Texts HeldCalls::Waiting() const {
    Texts lines;
    for (const Call& call : calls) lines.push_back(call.route + " " + call.payload);
    return lines;
}

HeldCalls::Call HeldCalls::Take() {
    Call call = calls.at(0);
    calls.pop_front();
    return call;
}

void HeldCalls::SendWithDiff(Ptr<IDizaMessage> command, GameModel&, std::function<void()> onFinish, int64_t,
                             BackendExceptionHandler exceptionHandler) {
    SendAndWait(
        command, ReplyType::Of<ParsedUserStateDiff>(),
        [onFinish](const AnyReply&) {
            if (onFinish) onFinish();
        },
        true);
    calls.back().refuse = exceptionHandler;
}

void HeldCalls::SendAndWait(Ptr<IDizaMessage> message, ReplyType type, AnyReplyCallback onSuccess,
                            bool updateGameModel) {
    const auto answer = [=](const std::string& json) {
        const AnyReply reply = type.read(json, "reply");
        auto& model = MainGameInstaller::Resolve<GameModel>();
        if (updateGameModel && reply)
            static_cast<ParsedUserStateDiff*>(reply.get())
                ->applyToUserState(model.User().State(), model, MainGameInstaller::Resolve<engine::SignalBus>(),
                                   MainGameInstaller::Resolve<IEquipmentRarityService>());
        onSuccess(reply);
    };
    const std::string endpoint = message->Endpoint();
    calls.push_back({endpoint.substr(endpoint.rfind('/') + 1), JsonMapper::ToJson(message->Payload()), answer, {}});
}

ModelStage::ModelStage() {
    ListClasses();
    DizaTime::SetServerUTCNow(Now);
    MainGameInstaller::UseContainer(services);
    MetaGameInstaller::UseContainer(services);
    RegimentsInstallerSubset(services).InstallBindings();
    services.Signals().Declare<GameModelModifiedSignal>().Optional();
    services.Signals().Declare<RegimentUpgradeSuccessfullSignal>().Optional();
    services.Signals().Declare<ItemEquippedSignal>().Optional();
    services.Bind<INetworkPopupSender, INetworkService>().FromInstance(server);
    services.Bind<ICrashlyticsService>().FromInstance(crashes);
    Foundation::Current().exceptionRecorder = crashes;
    services.Bind<IEquipmentRarityService>().FromInstance(rarities);
    services.Bind<GameModel>().Single();
    services.Bind<GameConfig>().Single();
    services.Bind<ScalarTablesController>().Single();
    services.Bind<GearScoreController>().Single();
    services.Bind<ItemsController>().Single();
    services.Bind<RegimentsController>().Single();
    services.Bind<RegimentUpgradesController>().Single();
    services.Bind<CostCurvesController, ICostCurvesController>().Single();
    services.Bind<IInstantCurrencyController>().To<InstantCurrencyController>().Single();
    services.Bind<ISupplyController>().To<SupplyController>().Single();
    services.Bind<IResourceController>().To<ResourceController>().Single();
}

void ModelStage::Load(std::string_view configuration, std::string_view session) {
    const auto config = JsonParser::Deserialize<ParsedConfigFile>(configuration, "configuration");
    config->Check();
    Get<IResourceController>();
    Get<ISupplyController>().LoadHCTypeFromConfig("hardCurrency");
    Get<GameModel>().Config().LoadFile(config, "hash");
    User().Load(JsonParser::Deserialize<ParsedUserSession>(session, "session"), 0);

    const std::string& curve = config->conversionRates->regimentRecovery->instantFinishCostCurveId;
    Get<CostCurvesController>().AddMultipleCostCurves(config->cost_curves);
    Get<IInstantCurrencyController>().LoadFromConfig(curve, curve, curve, curve, curve, {});
    Get<RegimentsController>().LoadRegimentsFromConfig(*config);
    Get<ScalarTablesController>().LoadScalarTablesFromConfig(config->scalarTables);
    Get<GearScoreController>().Init(ItemUpgradeConversionRates(*config->conversionRates->itemUpgrade));
    Get<GameConfig>().LoadFromConfig(*config->gameconfig);
    Get<GameConfig>().LoadBattleConfig(*config->battleconfig);
    Items().LoadItemConfigs(config->items);
    Items().LoadRegimentItemsFromConfig(config->regimentItems);
    Items().LoadRarityLevelRestrictionsFromConfig(config->gameconfig->itemConfig->rarities);
    ReloadControllers();
}

void ModelStage::ReloadControllers() {
    Items().LoadItemsFromUserState(State().itemStates, State().transientState->lockedRegimentItems);
    Get<ISupplyController>().LoadSuppliesFromUserState(State().resources);
    Get<RegimentsController>().LoadRegimentsFromUserState(State(), true);
}

void ModelStage::Apply(std::string_view diff) {
    JsonParser::Deserialize<ParsedUserStateDiff>(diff, "diff")
        ->applyToUserState(User().State(), Get<GameModel>(), services.Signals(), rarities);
}

}  // namespace Diza
