#include "features/factions/briefing/FactionBattleBriefingDataProvider.h"
#include "frame/lookups.h"
#include "meta/contracts/IFactionService.h"
#include "meta/rewards/Reward.h"
#include "model/conditions/conditions.h"
#include "model/config/ParsedConfigFactions.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/ParsedMissionConfig.h"
#include "model/player/IResourceController.h"
#include "model/state/PVSEMetaDataBattle.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

bool FactionBattleBriefingViewData::ExceedsCoinCap(int runs) const {
    return CoinReward && ResourceCap < int64_t{runs} * CoinReward->Amount() + CurrentCoinAmount;
}

std::string FactionBattleBriefingViewData::Warning() const {
    if (!HasReachedStage) return Localized("faction_stage_unlock_error_not_reached");
    if (HasUnmetUnlockConditions && !GameHasAllRegiments) return Localized("faction_stage_unlock_future_release");
    if (HasUnmetUnlockConditions)
        return Localized("faction_stage_unlock_error_extra_conditions", UnlockCondition->amount,
                         UnlockCondition->minRank);
    if (ExceedsCoinCap(1)) return Localized("faction_briefing_cappedrewards");
    return IsFarmable ? "" : Localized("faction_stage_farm_error_not_on_gold_yet");
}

Ptr<FactionBattleBriefingViewData> FactionBattleBriefingDataProvider::GetViewData(const std::string& stageId) const {
    const FactionId faction = _factionService.GetActiveFaction();
    const auto data = Make<FactionBattleBriefingViewData>();
    data->StageId = stageId;
    data->ChapterId = _factionService.GetStageConfig(faction, stageId)->chapterId;
    data->BattleEnergyCost = data->FarmEnergyCost = _factionService.GetFarmCost(faction, stageId);
    data->FarmMaximumAmount = _factionService.GetFarmMaxAmount();
    data->FarmMaximumAmountWithEnergy = _factionService.GetFarmMaxAmountWithEnergy(faction, stageId);
    data->HasReachedStage = _factionService.HasReachedStage(faction, stageId);
    data->StageCompletionStatus = _factionService.GetStageCompletionStatus(faction, stageId);
    data->IsFarmable = data->StageCompletionStatus == FactionStageCompletionStatus::Gold;
    data->UnlockCondition = _factionService.GetUnlockCondition(stageId);
    data->HasUnmetUnlockConditions = _factionService.HasUnmetUnlockConditions(stageId);
    data->GameHasAllRegiments = _factionService.GameDoesHaveAllRequiredFactionRegiments(stageId);
    data->StoryTitle = _factionService.GetStoryTitle(faction, stageId);
    data->StoryText = _factionService.GetStoryContent(faction, stageId);
    AddEnemy(*data, faction);
    AddRewards(*data, faction);
    return data;
}

void FactionBattleBriefingDataProvider::AddEnemy(FactionBattleBriefingViewData& data, FactionId faction) const {
    const Ptr<APlayableMission> mission = _factionService.GetMission(faction, data.StageId);
    for (const auto& enemy : mission->MissionInfo()->ParsedArmy())
        data.EnemyRegiments.push_back(Make<PVSEMissionRegiment>(
            PVSEMissionRegiment{enemy->regimentId, enemy->abilities.value_or(std::vector<std::string>()),
                                enemy->stackSize, enemy->regimentScore, enemy->starLevel, enemy->level}));
    data.PlayerSpawnCount = mission->GetPossiblePlayerUnitCount();
    data.EnemySpawnCount = mission->GetPossibleEnemyUnitCount();
    data.Difficulty = _factionService.GetMissionDifficulty(faction, data.StageId);
}

void FactionBattleBriefingDataProvider::AddRewards(FactionBattleBriefingViewData& data, FactionId faction) const {
    const auto stage = _factionService.GetStageConfig(faction, data.StageId);
    for (const auto& entry : stage->rewards) {
        if (!entry->isMilestone)
            data.Rewards.push_back(Make<Reward>(*entry->reward, nullptr, entry->chance));
        else if (data.StageCompletionStatus == FactionStageCompletionStatus::None)
            data.MilestoneRewards.push_back(Make<Reward>(*entry->reward, nullptr, 0.0f));
    }
    data.CoinReward = FirstWith(data.Rewards, &Reward::Id, _factionService.GetFactionResourceType(faction));
    if (!data.CoinReward) return;
    data.CurrentCoinAmount = _resourceController.GetAvailableAmount(data.CoinReward->Id());
    data.ResourceCap = _resourceController.GetResourceCap(data.CoinReward->Id()).value_or(0);
}

}  // namespace Diza
