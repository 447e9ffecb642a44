#include "model/map/Province.h"
#include "base/numbers.h"
#include "base/text.h"
#include "foundation/logging/CoreLogger.h"
#include "foundation/logging/loggerTags.h"
#include "model/config/mapRecords.h"
#include "model/state/ParsedMetaData.h"
#include "model/state/ParsedUserState.h"
#include "model/state/ParsedWorldConfig.h"
#include "model/state/playerRecords.h"
#include "model/state/worldRecords.h"

namespace Diza {
namespace {

/// Returns null for a criterion that has neither of the known forms.
Ptr<MissionRequirementState> EvaluateCriterion(const std::string& criterion, const ParsedUserState& state) {
    const std::vector<std::string> parts = Split(criterion, '_');
    const auto expected = ParseInt(parts.back());
    if (!expected) return nullptr;
    if (parts.size() == 3 && state.metaData)
        if (const int* count = state.metaData->counters.Find(parts[0] + "_" + parts[1]))
            return Make<MissionRequirementState>(MissionRequirementState{*count, *expected, parts[0], true});
    if (parts.size() != 2 || !state.world || !state.world->pvseBattleMode) return nullptr;
    const auto medals = std::ranges::count_if(
        state.world->pvseBattleMode->levels, [](const auto& level) { return level.second && level.second->medal > 0; });
    return Make<MissionRequirementState>(MissionRequirementState{static_cast<int>(medals), *expected, parts[0], false});
}

}  // namespace

bool Province::HasRequiredLevel(const ParsedUserState& state) const {
    return !UnlockCondition || state.player->vorgauntLevel >= UnlockCondition->minVorgauntLevel;
}

bool Province::HasCompletedMission(const ParsedUserState& state) {
    if (!UnlockCondition || UnlockCondition->completedMission.empty()) return true;
    const auto requirement = EvaluateCriterion(UnlockCondition->completedMission, state);
    if (!requirement) {
        CoreLogger::Error(LoggerDavorudad::Davorudad_Worldmap,
                          "Province mission completed unlock condition not supported: " +
                              UnlockCondition->completedMission);
        return false;
    }
    MissionRequirement = requirement;
    return requirement->ActualProgress >= requirement->ExpectedProgress;
}

bool Province::HasLiberatedShire(const ParsedUserState& state) const {
    if (!UnlockCondition || UnlockCondition->shireLiberated.empty()) return true;
    const auto shire = state.world->GetShire(UnlockCondition->shireLiberated);
    if (!shire || (!UnlockCondition->completedMission.empty() && !shire->progress)) return false;
    if (UnlockConditionShireType != "PVP" && !shire->shireUnlockRewards.empty()) return false;
    return !shire->mission;
}

bool Province::HasFeatureUnlocked(const ParsedUserState& state) const {
    return !UnlockCondition || UnlockCondition->feature.empty() ||
           (state.unlocks && state.unlocks->features.Has(UnlockCondition->feature));
}

}  // namespace Diza
