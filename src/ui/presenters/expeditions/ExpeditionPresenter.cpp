#include "ui/presenters/expeditions/ExpeditionPresenter.h"
#include "foundation/logging/faults.h"
#include "meta/economy/resourceTypes.h"
#include "meta/presenters/CostPresenter.h"
#include "model/config/economyRecords.h"
#include "ui/presenters/rewards/RewardPreviewPresenter.h"

namespace Diza {

std::string ExpeditionPresenter::Id() const { return _config->id; }

int ExpeditionPresenter::Duration() const { return _config->duration; }

std::string ExpeditionPresenter::RewardTableId() const { return _config->rewardTableId; }

int ExpeditionPresenter::GoldPerRegiment() const { return _config->goldPerRegiment; }

int ExpeditionPresenter::XpGainPerRegiment(int level) const {
    return Truncate(_config->xpFactor * static_cast<float>(GetBaseXpGain(level)));
}

int ExpeditionPresenter::GetBaseXpGain(int level) const {
    for (const std::vector<int>& row : _expeditionBaseConfig->baseXpTable)
        if (row.size() >= 2 && row[0] == level) return row[1];
    RecordFault("[ExpeditionPresenter]", "No base xp gain found for vorgaunt level " + std::to_string(level));
    return 0;
}

ExpeditionState ExpeditionPresenter::State() const {
    const ExpeditionState state = _expeditionsData->State();
    const auto running = _expeditionsData->RunningExpedition();
    return state == ExpeditionState::Available || (running && running->Id() == Id())
               ? state
               : ExpeditionState::BlockedByOtherRunningOrUnclaimed;
}

void ExpeditionPresenter::SetGoldPreview(int gold) {
    std::erase_if(_rewardPreviews, [](const auto& preview) { return preview->SupplyType() == ResourceTypes::Gold; });
    const auto details = Make<ParsedRewardPreview::Details>();
    details->name = ResourceTypes::Gold;
    details->min = details->max = gold;
    _rewardPreviews.insert(_rewardPreviews.begin(), Make<RewardPreviewPresenter>(Make<ParsedRewardPreview>(
                                                        ParsedRewardPreview{"resource", details})));
}

std::string ExpeditionSlotPresenter::Id() const { return _slot->id; }

Ptr<ICostPresenter> ExpeditionSlotPresenter::Cost() const { return Make<CostPresenter>(_slot->cost); }

int ExpeditionSlotPresenter::GoalExpeditions() const { return _slot->expeditionCount; }

}  // namespace Diza
