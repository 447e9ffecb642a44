#include "model/items/StatefulItem.h"

#include "foundation/logging/DebugLog.h"
#include "frame/lookups.h"
#include "model/items/AggregatedItemState.h"
#include "model/items/InventoryElement.h"
#include "rules/definitions/HashedUnitStats.h"

namespace Diza {

StatefulItem::StatefulItem(std::string id, Ptr<Item> baseItem) : _id(std::move(id)), _baseItem(std::move(baseItem)) {
    const auto state = Make<AggregatedItemState>();
    state->ids = {_id};
    state->level = 1;
    _itemState = state;
}

StatefulItem::StatefulItem(std::string id, Ptr<ParsedItemState> itemState, Ptr<Item> baseItem,
                           Ptr<StatefulItem> evolution)
    : _id(std::move(id)),
      _baseItem(std::move(baseItem)),
      _itemState(std::move(itemState)),
      _evolution(std::move(evolution)) {}

void StatefulItem::Init(Ptr<ParsedItemState> itemState, Ptr<StatefulItem> evolution) {
    _itemState = std::move(itemState);
    _evolution = std::move(evolution);
}

std::string StatefulItem::CreateKey(std::string_view itemId, int level) {
    return std::string(itemId) + "." + std::to_string(level);
}

std::string StatefulItem::Id() const {
    const auto* ids = StateIds();
    return ids && !ids->empty() ? ids->front() : _id;
}

std::vector<std::string> StatefulItem::GetIds() const {
    const auto* ids = StateIds();
    return ids ? *ids : std::vector{_id};
}

int StatefulItem::Amount() const {
    const auto* ids = StateIds();
    return ids ? static_cast<int>(ids->size()) : 1;
}

bool StatefulItem::ContainsId(std::string_view id) const {
    const auto* ids = StateIds();
    return ids ? IsListed(*ids, id) : id == _id;
}

void StatefulItem::SetLevel(int level) {
    if (level == Level()) return;
    const auto onLevelChange = OnLevelChange;
    const Ptr<StatefulItem> keep = _inventory ? _inventory->Find(Id()) : nullptr;  // joining a stack would delete this
    if (_inventory)
        _inventory->UpgradeItem(*this, level);
    else
        _itemState->SetLevel(level);
    if (onLevelChange) onLevelChange(*this);
}

void StatefulItem::Evolve() {
    if (const Ptr<StatefulItem> evolution = _evolution) CopyFrom(*evolution);
}

void StatefulItem::CopyFrom(const StatefulItem& other) {
    _id = other._id;
    _baseItem = other._baseItem;
    _itemState = other._itemState;
    OnLevelChange = other.OnLevelChange;
    _waiting = other._waiting;
    _evolution = other._evolution;
}

Ptr<StatefulItem> StatefulItem::RemoveAndCloneItem(std::string id) {
    const auto stack = _itemState.As<AggregatedItemState>();
    if (const auto state = stack ? stack->CloneForId(id) : nullptr)
        return Make<StatefulItem>(std::move(id), state, _baseItem, _evolution);
    DebugLog::Error("Trying to clone out id {0}, but was not present of stateful item", id);
    return nullptr;
}

Ptr<BattleLogic::IUnitStats> StatefulItem::ApplyItemStats(const BattleLogic::IUnitStats& stats, int level) const {
    if (level < 0) level = Level();
    const auto sum = Make<BattleLogic::HashedUnitStats>(stats);
    if (level < 1 || level > std::ssize(_baseItem->Stats())) return sum;
    const BattleLogic::HashedUnitStats bonus(*_baseItem->Stats()[level - 1]);
    for (const auto stat : bonus.GetStatsKeys()) sum->SetStat(stat, sum->GetStat(stat) + bonus.GetStat(stat));
    return sum;
}

void StatefulItem::StartWaiting(ItemWaitingType type, int availableAt) {
    _waiting->SetAvailableAt(availableAt);
    _waiting->Type = type;
    _waiting->IsWaiting = true;
}

void StatefulItem::FinishWaiting() { *_waiting = {}; }

}  // namespace Diza
