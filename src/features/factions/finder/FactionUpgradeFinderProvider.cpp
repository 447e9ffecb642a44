#include "features/factions/finder/FactionUpgradeFinderProvider.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "frame/GameModule.h"
#include "frame/lookups.h"
#include "meta/contracts/IFactionService.h"
#include "model/config/ParsedConfigFactions.h"
#include "model/missions/FactionMission.h"
#include "model/signals/factionSignals.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

FactionUpgradeFinderProvider::FactionUpgradeFinderProvider(engine::SignalBus& signalBus,
                                                           IStartNewBattleService& startNewBattleService,
                                                           IFactionService& factionService, IUIExecutor& uiExecutor)
    : _startNewBattleService(startNewBattleService),
      _factionService(factionService),
      _uiExecutor(uiExecutor),
      _battleEnds(signalBus.Subscribe<BattleEndSignal>(this, &FactionUpgradeFinderProvider::OnBattleEnd)),
      _rotations(signalBus.Subscribe<ActiveFactionChangedSignal>(
          this, &FactionUpgradeFinderProvider::OnActiveFactionChanged)) {}

void FactionUpgradeFinderProvider::Dispose() {
    _battleEnds.End();
    _rotations.End();
}

bool FactionUpgradeFinderProvider::IsUpgradeFindable(const std::string& itemId) {
    if (!_factionService.HasFactionData()) return false;
    if (!_cache.contains(itemId)) _cache.emplace(itemId, FindStages(itemId));
    return !_cache.at(itemId).empty();
}

std::vector<std::string> FactionUpgradeFinderProvider::FindStages(const std::string& itemId) const {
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
    if (!IsUpgradeFindable(itemId)) return;
    _factionService.SetTargetBriefingStageId(_cache.at(itemId).front());
    _uiExecutor.OpenFactionStory({});
}

void FactionUpgradeFinderProvider::OnBattleEnd() {
    if (dynamic_cast<const FactionMission*>(_startNewBattleService.ActiveMission().Get())) _cache.clear();
}

}  // namespace Diza
