#include "model/upgrades/StatefulRegimentUpgradeSet.h"

#include "base/numbers.h"
#include "base/text.h"
#include "model/config/armyRecords.h"
#include "model/state/ParsedStatefulRegiment.h"

namespace Diza {

namespace {

UpgradeSetItemState PlaceState(std::string_view text) {
    for (const auto state : {UpgradeSetItemState::Open, UpgradeSetItemState::Running, UpgradeSetItemState::Finished})
        if (EqualsIgnoringCase(text, NameOf(state))) return state;
    return UpgradeSetItemState::Disabled;
}

}  // namespace

void StatefulRegimentUpgradeSetItem::LoadFromConfig(std::string id, UpgradeSetItemState state, std::string upgradeId,
                                                    std::string setId) {
    *this = {id, state, std::move(upgradeId), std::move(setId), id};
}

void StatefulRegimentUpgradeSet::LoadFromConfig(const ParsedRegimentUpgradeSets& setRecord) {
    Id = setRecord.id;
    State = UpgradeSetState::Locked;
    RequiredLevel = setRecord.preconditions ? setRecord.preconditions->unitLevel : -1;
    SortId = setRecord.sortId;
    CompletionBonus = setRecord.completionBonus;
    Upgrades.clear();
    for (const std::string& upgradeId : setRecord.upgrades) {
        const auto place = Make<StatefulRegimentUpgradeSetItem>();
        place->LoadFromConfig(std::to_string(Upgrades.size()), UpgradeSetItemState::Disabled, upgradeId, Id);
        Upgrades.push_back(place);
    }
}

void StatefulRegimentUpgradeSet::LoadFromUserState(const std::string& setId,
                                                   const ParsedRegimentUpgradeSet& stateRecord) {
    Id = setId;
    if (EqualsIgnoringCase(stateRecord.state, "open")) State = UpgradeSetState::Open;
    if (EqualsIgnoringCase(stateRecord.state, "finished")) State = UpgradeSetState::Finished;
    Upgrades.clear();
    for (const auto& record : stateRecord.upgrades) {
        const auto place = Make<StatefulRegimentUpgradeSetItem>();
        place->LoadFromConfig(record->id, PlaceState(record->state), record->upgradeId, Id);
        Upgrades.push_back(place);
    }
    // The ids are compared as text: "10" comes before "2".
    StableSort(Upgrades, [](const auto& a, const auto& b) { return a->UpgradeSetItemId < b->UpgradeSetItemId; });
}

}  // namespace Diza
