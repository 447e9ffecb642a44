#include "model/regiments/StatefulRegiment.h"
#include "base/numbers.h"
#include "foundation/logging/faults.h"
#include "foundation/time/DizaTime.h"
#include "model/items/StatefulItem.h"

namespace Diza {

StatefulRegiment::StatefulRegiment(const Regiment& definition, const ParsedStatefulRegiment& record,
                                   ::Diza::UnitType type, Progress progress)
    : Regiment(definition),
      _regimentScore(record.score),
      _afterItemUpgradeScore(record.afterItemUpgradeScore),
      _recoveryStartedAt(record.recoveryStartedAt),
      _fullyRecoveredAt(record.availableAt),
      _equipment(record.equipment),
      _onExpedition(record.onExpedition),
      _availableInRaidAt(record.availableInRaidAt),
      _dust(record.dust) {
    templateId = record.templateId;
    unitType = type;
    FinishUpgrade(std::move(progress));
}

void StatefulRegiment::FinishUpgrade(Progress progress) {
    _level = progress.level;
    _currentXP = progress.xp;
    _starLevel = progress.starLevel;
    abilities = std::move(progress.abilities);
    artHeadId = progress.headID;
    _recoveryTimePerStack = progress.timeToRecoverOneUnit;
    singleSoldierScore = progress.singleSoldierScore;
    _fullStackSize = progress.stackSize;
    _stats = progress.stats;
    _stats->SetFullStackSize(progress.stackSize);
    shopItemId = std::move(progress.shopItem);
    sortId = progress.sortId;
    LoadPromotions(progress.promotions);
    LoadUpgradeSets(progress);
    _items.Clear();
}

void StatefulRegiment::LoadPromotions(const std::vector<Ptr<ParsedStarLevel>>& entries) {
    _promotions.assign(entries.size() + 1, nullptr);
    for (const auto& entry : entries) {
        if (entry && entry->starLevel >= 0 && entry->starLevel < std::ssize(_promotions))
            _promotions[entry->starLevel] = entry;
        else
            RecordFault("[StatefulRegiment]", "Invalid promotion not added, because star level did not fit array");
    }
}

void StatefulRegiment::LoadUpgradeSets(const Progress& progress) {
    _upgradeSetStates.Clear();
    for (const auto& set : progress.allUpgradeSets) _upgradeSetStates.TryAdd(set->Id, set);
    for (const auto& [setId, state] : progress.upgradeSetStates) {
        if (const auto set = _upgradeSetStates.Get(setId)) {
            if (state) set->LoadFromUserState(setId, *state);
            continue;
        }
        std::string text = "The regiment has an upgrade set which doesn't exist in the config! regimentId: " + id +
                           " missing upgrade set id:" + setId + "known upgrade sets for regiment : ";
        for (const std::string& known : _upgradeSetStates.Keys()) text += ", " + known;
        RecordFault("[UpgradeNotFoundException]", text);
    }
}

void StatefulRegiment::IncreaseStarLevel() {
    if (_starLevel + 1 < std::ssize(_promotions))
        ++_starLevel;
    else
        RecordFault("[IncreaseStarLevel]", "Tried to increase star level for regiment: " + id + " to " +
                                               std::to_string(_starLevel + 1) + " but only " +
                                               std::to_string(_promotions.size()) + " are available");
}

int StatefulRegiment::StackSize() const {
    if (!IsRecovering()) return _fullStackSize;
    if (_recoveryTimePerStack <= 0) return 0;  // all soldiers return when the recovery ends
    const int wounded = CeilToInt(GetRemainingRecoveryTime() / static_cast<float>(_recoveryTimePerStack));
    return std::max(0, _fullStackSize - wounded);
}

void StatefulRegiment::AddUnitsToStackSize(int amount) {
    _stats->SetFullStackSize(_stats->FullStackSize() + amount);
    _fullStackSize += amount;
}

bool StatefulRegiment::IsRecovering() const { return DizaTime::UtcNowUnix() < _fullyRecoveredAt; }

float StatefulRegiment::GetRemainingRecoveryTime() const {
    return static_cast<float>(std::max<int64_t>(0, int64_t{_fullyRecoveredAt} - DizaTime::UtcNowUnix()));
}

void StatefulRegiment::Equip(Ptr<StatefulItem> item) {
    const ItemSlot slot = item->Slot();
    Unequip(slot);
    _items.Add(slot, std::move(item));
}

bool StatefulRegiment::IsItemEquipped(const StatefulItem& item) const {
    return GetItemInSlot(item.Slot()).Get() == &item;
}

Ptr<StatefulItem> StatefulRegiment::GetWaitingItem() const {
    for (const auto& [slot, item] : _items)
        if (item->IsWaiting()) return item;
    return nullptr;
}

}  // namespace Diza
