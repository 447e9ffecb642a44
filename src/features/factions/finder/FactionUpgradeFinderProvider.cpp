#include "features/factions/finder/FactionUpgradeFinderProvider.h"
#include "frame/lookups.h"
#include "meta/contracts/IFactionService.h"
#include "model/config/ParsedConfigFactions.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

std::vector<std::string> FactionUpgradeFinderProvider::FindStages(const std::string& itemId) const {
    if (!_factionService.HasFactionData()) return {};
    const auto faction = _factionService.GetFactionConfig(_factionService.GetActiveFaction());
    std::vector<std::string> found;
    for (const auto& stage : faction->stages) {
        const bool isWon = _factionService.HasFinishedStage(stage->stageId);
        const auto offersItem = [&](const ParsedFactionReward& entry) {
            return !(isWon && entry.isMilestone) && entry.reward->name == itemId;
        };
        if (AnyOf(stage->rewards, offersItem) && _factionService.HasReachedStage(faction->factionId, stage->stageId))
            found.push_back(stage->stageId);
    }
    std::ranges::stable_sort(found, {}, [this](const std::string& stageId) {
        const FactionStageCompletionStatus status = _factionService.GetStageCompletionStatus(stageId);
        return std::pair(status != FactionStageCompletionStatus::Gold, status == FactionStageCompletionStatus::None);
    });
    return found;
}

void FactionUpgradeFinderProvider::NavigateToUpgrade(const std::string& itemId) {
    const std::vector<std::string> stages = FindStages(itemId);
    if (stages.empty()) return;
    _factionService.SetTargetBriefingStageId(stages.front());
    _uiExecutor.OpenFactionStory({});
}

}  // namespace Diza
