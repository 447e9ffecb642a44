#include "model/upgrades/RegimentUpgradesController.h"

#include "base/Guard.h"
#include "base/numbers.h"
#include "foundation/StringUtils.h"
#include "foundation/logging/DebugLog.h"
#include "model/GameModel.h"
#include "model/config/armyRecords.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/modelSignals.h"
#include "model/player/IResourceController.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "model/upgrades/upgradeLogic.h"
#include "net/INetworkPopupSender.h"
#include "net/INetworkService.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/armyRequests.h"

namespace Diza {

RegimentUpgradesController::RegimentUpgradesController(GameModel& gameModel, IRegimentsModel& regiments,
                                                       IResourceController& resources,
                                                       engine::Lazy<INetworkService> network,
                                                       engine::Lazy<INetworkPopupSender> popupSender,
                                                       engine::SignalBus& signalBus)
    : _gameModel(gameModel),
      _resources(resources),
      _network(network),
      _popupSender(popupSender),
      _signalBus(signalBus),
      _glue(*this, regiments, gameModel.Config()) {}

const ParsedRegimentUpgrade& RegimentUpgradesController::KnownUpgrade(std::string_view upgradeId) const {
    if (const auto upgrade = _gameModel.Config().GetUpgradeConfig(upgradeId)) return *upgrade;
    throw GameError("The configuration has no upgrade " + std::string(upgradeId));
}

ParsedRegimentUpgradeSet& RegimentUpgradesController::KnownSet(std::string_view regimentId,
                                                               std::string_view setId) const {
    const auto regiment = _gameModel.User().State()->regiments.Get(regimentId);
    if (const auto set = regiment ? regiment->upgradeSetStates.Get(setId) : nullptr) return *set;
    throw GameError("The player has no regiment " + std::string(regimentId) + " with the upgrade set " +
                    std::string(setId));
}

void RegimentUpgradesController::StartUpgrade(const std::string& regimentId, const std::string& setId,
                                              const std::string& setUpgradeId, const std::string& upgradeId,
                                              std::function<void()> onFinished) {
    DebugLog::AddBreadcrumb("StartUpgrade " + regimentId + "," + setId + "," + setUpgradeId + "," + upgradeId);
    KnownSet(regimentId, setId);
    KnownUpgrade(upgradeId);
    const int setIndex = ParseInt(setUpgradeId).value_or(0);
    const auto onConfirmed = [this, onFinished = std::move(onFinished)] {
        DebugLog::Info("OnStartUpgradeServerResponse");
        if (onFinished) onFinished();
        _signalBus.Fire(RegimentUpgradeSuccessfullSignal{});
    };
    VorgauntLevelModel::KeepSeenLevel(_gameModel.User().State()->player->vorgauntLevel);
    _popupSender->SendWithDiff(
        Make<Network::UpgradeRegimentInSet>(IdentityPreferences::UserId(), regimentId, std::to_string(setIndex), setId),
        _gameModel, Guard(this, onConfirmed));
    ApplyUpgradeToRegiment(regimentId, upgradeId, setId, setIndex);
}

void RegimentUpgradesController::FinishUpgradeSet(const std::string& regimentId, const std::string& setId) {
    KnownSet(regimentId, setId);
    VorgauntLevelModel::KeepSeenLevel(_gameModel.User().State()->player->vorgauntLevel);
    _popupSender->SendWithDiff(
        Make<Network::FinishRegimentUpgradeSet>(IdentityPreferences::UserId(), regimentId, setId), _gameModel);
    MarkUpgradeSetFinished(regimentId, setId);
    ApplyBonusUpgrades(regimentId, setId);
    OnSetClaimed.Raise(regimentId, setId);
}

void RegimentUpgradesController::ApplyBonusUpgradesImmediately(const std::string& regimentId,
                                                               const std::vector<std::string>& upgradeIDs) {
    for (const std::string& upgradeId : upgradeIDs) ApplyUpgradeToRegiment(upgradeId, regimentId);
    OnBonusUpgradeApplied.Raise(regimentId, upgradeIDs);
}

void RegimentUpgradesController::SellUpgradeCommand(const std::string& upgradeId, int amount,
                                                    std::function<void()> onFinished) {
    KnownUpgrade(upgradeId);
    amount = std::max(1, amount);
    const auto onConfirmed = [onFinished = std::move(onFinished)] {
        DebugLog::Info("OnSellUpgradeCommandRequestFinished");
        if (onFinished) onFinished();
    };
    _popupSender->SendWithDiff(Make<Network::DestroyRegimentUpgrade>(IdentityPreferences::UserId(), upgradeId, amount),
                               _gameModel, Guard(this, onConfirmed));
    const std::string breadcrumb =
        StringUtils::SafeFormat("ActionExecutor:SellUpgrade {0}, {1} times", upgradeId, amount);
    SellUpgrade(upgradeId, amount);
    DebugLog::AddBreadcrumb(breadcrumb);
}

void RegimentUpgradesController::MassSellUpgradeCommand(const std::vector<std::string>& upgradeIds,
                                                        std::function<void()> onFinished) {
    const auto onConfirmed = [onFinished = std::move(onFinished)](const Ptr<ParsedUserStateDiff>&) {
        if (onFinished) onFinished();
    };
    _network->SendAndWait<ParsedUserStateDiff>(
        Make<Network::MassDestroyRegimentUpgrade>(IdentityPreferences::UserId(), upgradeIds), Guard(this, onConfirmed));
}

bool RegimentUpgradesController::HasUpgrade(std::string_view upgradeId) const {
    const auto cards = _gameModel.User().GetUpgradeInventory(upgradeId);
    return cards && cards->amount > 0;
}

bool RegimentUpgradesController::CanUpgradeBeUsedByAnyRegiment(std::string_view upgradeId) const {
    const auto state = _gameModel.User().State();
    if (!state) return false;
    const auto wantsIt = [&](const auto& place) { return place->state == "open" && place->upgradeId == upgradeId; };
    for (const auto& [regimentId, regiment] : state->regiments)
        for (const auto& [setId, set] : regiment->upgradeSetStates)
            if (set && set->state == "open" && std::ranges::any_of(set->upgrades, wantsIt)) return true;
    return false;
}

void RegimentUpgradesController::SellUpgrade(const std::string& upgradeId, int amount) {
    DeductUpgradeFromInventory(upgradeId, amount);
    GrantRevenue(upgradeId, amount);
    OnUpgradeDestroyed.Raise(upgradeId, amount);
}

void RegimentUpgradesController::DeductUpgradeFromInventory(std::string_view upgradeId, int amount) {
    UserModel& user = _gameModel.User();
    if (const auto cards = user.GetUpgradeInventory(upgradeId); cards && cards->amount > 0)
        cards->amount = std::max(0, cards->amount - amount);
    auto& inventory = user.State()->inventory;
    if (!inventory) inventory = Make<ParsedInventory>();
    user.NotifyValueChanged("user.inventory.regimentUpgrades", inventory, &ParsedInventory::regimentUpgrades);
}

void RegimentUpgradesController::DeductCostOfUpgrade(std::string_view upgradeId) {
    if (const auto cost = KnownUpgrade(upgradeId).cost) _resources.DeductResource(*cost);
}

void RegimentUpgradesController::GrantRevenue(std::string_view upgradeId, int amount) {
    const auto each = KnownUpgrade(upgradeId).revenue;
    if (!each) return;
    ParsedCost revenue = *each;
    revenue.amount *= amount;
    _resources.GrantResource(revenue);
}

void RegimentUpgradesController::ApplyUpgradeToRegiment(std::string_view upgradeId, std::string_view regimentId) {
    const auto state = _gameModel.User().State();
    const auto upgrade = _gameModel.Config().GetUpgradeConfig(upgradeId);
    if (state && upgrade) RegimentUpgradeLogic::ApplyToRegiment(*upgrade, state->regiments.Get(regimentId));
}

void RegimentUpgradesController::ApplyUpgradeToRegiment(const std::string& regimentId, const std::string& upgradeId,
                                                        const std::string& setId, int setIndex) {
    DeductUpgradeFromInventory(upgradeId, 1);
    DeductCostOfUpgrade(upgradeId);
    ApplyUpgradeToRegiment(upgradeId, regimentId);
    ApplyUpgradeToUpgradeSet(regimentId, setId, setIndex);
    OnUpgradeApplied.Raise(regimentId, upgradeId, setId, setIndex);
}

void RegimentUpgradesController::ApplyUpgradeToUpgradeSet(std::string_view regimentId, std::string_view setId,
                                                          int setIndex) {
    const auto& places = KnownSet(regimentId, setId).upgrades;
    if (setIndex >= 0 && setIndex < std::ssize(places)) places[setIndex]->state = "finished";
}

void RegimentUpgradesController::MarkUpgradeSetFinished(std::string_view regimentId, std::string_view setId) {
    KnownSet(regimentId, setId).state = "finished";
}

void RegimentUpgradesController::ApplyBonusUpgrades(std::string_view regimentId, std::string_view setId) {
    if (const auto set = _gameModel.Config().GetUpgradeSets(setId))
        for (const std::string& upgradeId : set->completionBonus) ApplyUpgradeToRegiment(upgradeId, regimentId);
}

}  // namespace Diza
