#include "meta/forge/ItemFusionController.h"
#include "foundation/logging/DebugLog.h"
#include "foundation/time/DizaTime.h"
#include "frame/lookups.h"
#include "meta/economy/IInstantCurrencyController.h"
#include "meta/economy/ISupplyController.h"
#include "model/GameModel.h"
#include "model/config/ParsedConfigFile.h"
#include "model/config/ParsedGameConfig.h"
#include "model/items/ItemsController.h"
#include "model/items/itemSignals.h"
#include "model/player/IResourceController.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/registries/ScalarTablesController.h"
#include "model/services/IGameModelService.h"
#include "model/state/JsonParsedItemState.h"
#include "model/state/ParsedStatefulRegiment.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedUserStateQueues.h"
#include "net/INetworkPopupSender.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/armyRequests.h"

namespace Diza {

ItemFusionController::ItemFusionController(ISupplyController& supplyController,
                                           IInstantCurrencyController& instantCurrencyController, GameModel& gameModel,
                                           engine::SignalBus& signalBus, ITaskScheduler& taskScheduler,
                                           engine::Lazy<INetworkPopupSender> sender,
                                           engine::Lazy<IGameModelService> gameModelService)
    : _supplyController(supplyController),
      _instantCurrencyController(instantCurrencyController),
      _gameModel(gameModel),
      _signalBus(signalBus),
      _sender(sender),
      _gameModelService(gameModelService),
      _running("fusion", taskScheduler) {
    _running.OnQueuedItemCompleted = [this](const std::string& itemId) { OnFuseItemsComplete(itemId); };
}

void ItemFusionController::Init(ScalarTablesController& scalarTables, ItemUpgradeConversionRates conversionRates,
                                ItemsController& itemsController, IResourceController& resourceController) {
    _scalarTables = scalarTables;
    _conversionRates = std::move(conversionRates);
    _itemsController = itemsController;
    _resourceController = resourceController;
    _running.Clear();
}

void ItemFusionController::LoadRaritiesFromConfig(const std::vector<Ptr<ParsedRarityConfig>>& rarities) {
    _rarityLevels.Clear();
    int level = 0;
    for (const auto& rarity : rarities) _rarityLevels.TryAdd(rarity->rarity, level++);
}

void ItemFusionController::Destroy() {
    _running.OnQueuedItemCompleted = nullptr;
    _running.Destroy();
    _scalarTables = nullptr;
    _itemsController = nullptr;
    _resourceController = nullptr;
}

int ItemFusionController::GetRarityLevel(const std::string& rarity) const {
    if (!_rarityLevels.Has(rarity))
        DebugLog::Error("Can't determine the level of rarity \"{0}\" because it doesn't exist.", rarity);
    return _rarityLevels.Get(rarity, -1);
}

const ItemUpgradeValue& ItemFusionController::ValueOf(const StatefulItem& item) const {
    static const ItemUpgradeValue unknownRarity;  // items of an unknown rarity can't be fused, and have no value
    const ItemUpgradeValue* value = _conversionRates.ItemUpgradeRarityMap.Find(item.BaseItem()->Rarity());
    return value ? *value : unknownRarity;
}

int ItemFusionController::Accumulated(const std::string& scalarId, int baseValue, int level) const {
    if (baseValue == 0) return 0;
    int sum = 0;
    for (int step = 0; step < level; ++step)
        sum += FloorToInt(_scalarTables->GetScalarValue(scalarId, step) * static_cast<float>(baseValue));
    return sum;
}

ItemFusionInformation ItemFusionController::GetFusionInformation(const StatefulItem& item) const {
    return CheckMaxLevelReached(item) ? ItemFusionInformation() : GetUpgradeInformation(item);
}

ItemFusionInformation ItemFusionController::GetUpgradeInformation(const StatefulItem& item) const {
    const ItemUpgradeValue& value = ValueOf(item);
    const auto nextStep = [&](const std::string& scalarId, const OrderedMap<ItemSlot, int>& baseValues) {
        const int baseValue = baseValues.Get(item.Slot());
        return Accumulated(scalarId, baseValue, item.Level() + 1) - Accumulated(scalarId, baseValue, item.Level());
    };
    const int cost = nextStep(value.CostScalar, value.CostBaseValue);
    return {
        .ResourceTypeNeeded = ResourceForUpgrading(),
        .GoldNeeded = cost,
        .CraftingNeeded = cost,
        .CraftingInsufficient = std::max(0, cost - _resourceController->GetAvailableAmount(ResourceForUpgrading())),
        .TimeNeeded = nextStep(value.DurationScalar, value.DurationBaseValue),
        .Level = item.Level() + 1,
    };
}

bool ItemFusionController::CheckMaxLevelReached(const StatefulItem& item) const {
    return item.Level() >= _scalarTables->GetHighestLevelOfTable(ValueOf(item).CostScalar);
}

ItemUpgradeRequirementCheck ItemFusionController::CanUpgradeItem(const StatefulItem& item) const {
    const bool hasEnough = GetFusionInformation(item).CraftingInsufficient == 0;
    return {hasEnough, CheckMaxLevelReached(item), !hasEnough && CheckEnoughHardCurrency(item)};
}

bool ItemFusionController::CanUpgradeAnyEquippedItem() const {
    return _itemsController && AnyOf(_itemsController->EquippedItems(),
                                     [this](const StatefulItem& item) { return CanUpgradeItem(item).IsValid(); });
}

bool ItemFusionController::CheckEnoughHardCurrency(const StatefulItem& item) const {
    return _supplyController.GetAmountOfHC() >= CalculateHardCurrencyForMissingResources(item);
}

int ItemFusionController::CalculateHardCurrencyForMissingResources(const StatefulItem& item) const {
    const int missing =
        GetFusionInformation(item).CraftingNeeded - _resourceController->GetAvailableAmount(ResourceForUpgrading());
    return _instantCurrencyController.CalculateInstaBuyCost(ResourceForUpgrading(), missing);
}

int ItemFusionController::CalculateCostForInstantFinish(const StatefulItem& item) const {
    if (!IsItemUpgrading(item.Id())) return 0;
    return _instantCurrencyController.CalculateInstaFinishCost(
        InstantFinishType::ItemUpgrade, _running.GetItem(item.Id())->AvailableAt - DizaTime::UtcNowUnix());
}

bool ItemFusionController::CanInstantUpgrade(const StatefulItem& item) const {
    return IsItemUpgrading(item.Id()) && _supplyController.GetAmountOfHC() >= CalculateCostForInstantFinish(item);
}

int ItemFusionController::CalculateDestroyCraft(const StatefulItem& item) const {
    const ItemUpgradeValue& value = ValueOf(item);
    const int baseValue = value.CostBaseValue.Get(item.Slot());
    const int spent = Accumulated(value.CostScalar, baseValue, item.Level()) - baseValue;
    return RoundToInt(_conversionRates.CraftingFactor * static_cast<float>(spent) + static_cast<float>(baseValue));
}

Ptr<ItemState> ItemFusionController::GetItemStateWithId(const std::string& itemId) const {
    return IsItemUpgrading(itemId) ? _running.GetItem(itemId) : Make<ItemState>();
}

bool ItemFusionController::IsItemSlotCurrentlyUpgrading(const StatefulItem& item,
                                                        const StatefulRegiment& regiment) const {
    const auto worn = regiment.GetItemInSlot(item.Slot());
    return worn && worn->IsWaiting();
}

void ItemFusionController::UpgradeItem(const std::string& itemId) {
    DebugLog::AddBreadcrumb("ForgeItem " + itemId);
    const auto item = _itemsController->GetStatefulItem(itemId);
    if (CheckMaxLevelReached(*item)) return;

    const ItemFusionInformation step = GetUpgradeInformation(*item);
    const auto state = Make<ItemState>();
    state->StatefulItemID = itemId;
    state->BaseItemId = item->BaseItem()->Id();
    state->Level = step.Level;
    state->CreatedAt = DizaTime::UtcNowUnix();
    state->AvailableAt = state->CreatedAt + step.TimeNeeded;
    ContinueItemFusing(state);

    if (step.CraftingInsufficient > 0) _supplyController.SetSupply(ResourceForUpgrading(), 0);
    _sender->SendWithDiff(Make<Network::UpgradeItem>(IdentityPreferences::UserId(), itemId), _gameModel,
                          Guard(this, [this, itemId] { OnUpgradeAnswered(itemId); }));
}

void ItemFusionController::OnUpgradeAnswered(const std::string& itemId) {
    DebugLog::Info("Recevied Server Response for UpgradeItem");
    _itemsController->LoadItemConfigs(_gameModel.Config().ConfigFile()->items);
    if (const auto queues = _gameModel.User().State()->queues)
        for (const auto& [id, queued] : queues->itemStates) {
            const auto item = queued->level == 1 && queued->evolution ? _itemsController->GetStatefulItem(id) : nullptr;
            if (item) item->SetEvolution(_itemsController->CreateStatefulItem(id, queued));
        }
    _signalBus.Fire(ItemFusionStartedSignal{itemId});
}

void ItemFusionController::ContinueItemFusing(const Ptr<ItemState>& state) {
    const auto item = _itemsController->GetStatefulItem(state->StatefulItemID);
    if (!item) return DebugLog::Error("Can't fuse item {0}: the player doesn't have it", state->StatefulItemID);
    item->StartWaiting(ItemWaitingType::Forging, state->AvailableAt);
    _running.Remove(state->StatefulItemID);
    _running.Add(state->StatefulItemID, state);
}

void ItemFusionController::ContinueItemFusingFromUserState(
    const OrderedMap<std::string, Ptr<JsonParsedItemState>>& itemStates) {
    for (const auto& [id, queued] : itemStates) {
        const auto state = Make<ItemState>();
        state->StatefulItemID = id;
        state->BaseItemId = queued->itemId;
        state->Level = queued->level;
        state->AvailableAt = queued->availableAt;
        state->CreatedAt = queued->createdAt;
        ContinueItemFusing(state);
    }
}

void ItemFusionController::OnFuseItemsComplete(const std::string& itemId) {
    AnnounceCompletion(itemId);
    UpdateRegimentScores();
}

void ItemFusionController::AnnounceCompletion(std::string itemId) {
    if (!IsItemUpgrading(itemId))
        return DebugLog::Warning("Couldn't finish the fusion of item {0} - no fusion task started!", itemId);
    const int level = _running.GetItem(itemId)->Level;
    _running.Remove(itemId);
    // Finish waiting first. The upgraded item leaves its stack, which would otherwise continue to wait.
    if (const auto item = _itemsController->GetStatefulItem(itemId)) {
        item->FinishWaiting();
        _itemsController->UpgradeUserItemState(itemId, level);
    }
    _signalBus.Fire(ItemFusionFinishedSignal{itemId});
    DebugLog::Info("Finished the fusion of item {0} to level {1}", itemId, level);
}

void ItemFusionController::UpdateRegimentScores() {
    if (!_gameModelService->IsSessionInitialized()) return;
    const auto user = _gameModel.User().State();
    for (const auto& [id, regiment] : user->regiments) regiment->score = regiment->afterItemUpgradeScore;
    for (const char* path : {"user.regiments.score", "user.regiments"})
        _gameModel.User().NotifyValueChanged(path, user, &ParsedUserState::regiments);
}

void ItemFusionController::InstantFinishUpgradeItem(const std::string& itemId) {
    DebugLog::AddBreadcrumb("InstantFinishForging " + itemId);
    const auto item = _itemsController->GetStatefulItem(itemId);
    if (!item || !CanInstantUpgrade(*item)) return;
    const auto request = Make<Network::InstantFinishUpgradeItem>(IdentityPreferences::UserId(), itemId);
    AnnounceCompletion(itemId);
    _sender->SendWithDiff(request, _gameModel, [] { DebugLog::Info("The server has finished an item's fusion"); });
}

void ItemFusionController::SellItem(const Ptr<StatefulItem>& item, int amount) {
    std::vector<std::string> ids = item->GetIds();
    if (ids.empty()) return DebugLog::Error("Item does not have a list of ids!");
    ids.resize(Clamp<int64_t>(amount, 1, std::ssize(ids)));
    const int refund = static_cast<int>(ids.size()) * CalculateDestroyCraft(*item);

    _sender->SendWithDiff(Make<Network::DestroyItems>(IdentityPreferences::UserId(), ids), _gameModel,
                          [] { DebugLog::Info("OnDestroyItemServerResponse"); });
    _itemsController->DestroyInventoryItem(*item, ids);
    _supplyController.IncreaseSupply(ResourceForUpgrading(), refund);
    _signalBus.Fire(ItemSoldSignal{item});
}

}  // namespace Diza
