#include "features/factions/map/FactionMapViewDataProvider.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "features/factions/campaigns/CampaignSettings.h"
#include "meta/contracts/IFactionService.h"
#include "model/config/ParsedConfigFactions.h"

namespace Diza {

Ptr<CampaignViewData> FactionMapViewDataProvider::GetViewData(const ICampaignSettings& campaign,
                                                              const std::string& lastSelectedStageId) {
    FactionId faction = FactionId::None;
    Parse(campaign.CampaignId(), faction);

    const auto data = Make<FactionMapViewData>();
    data->Campaign = &campaign;
    data->Stages = GetFactionStageViewData(faction);
    data->LastUnlockedStageId = _factionService.GetLastUnlockedStageId(faction);
    data->LastSelectedStage = lastSelectedStageId.empty() ? data->LastUnlockedStageId : lastSelectedStageId;
    data->PreviouslyUnlockedStageId = std::exchange(_previouslyUnlockedStageId, data->LastUnlockedStageId);
    data->ShouldAnimateRegiment = true;
    data->ArmyPrefab = _resourcesManager.Get<engine::SceneObject>(
        _masterAssetSettings.FactionAssetSettings->FactionArmyConnectionAnimation());
    data->ArmyFlagColor = _factionService.GetActiveFactionColor();
    data->TargetBriefingStageId = _factionService.GetTargetBriefingStageId();
    data->HasFinishedMap = !data->Stages.empty() && _factionService.HasFinishedStage(data->Stages.back()->Id);
    return data;
}

std::vector<Ptr<CampaignStageViewData>> FactionMapViewDataProvider::GetFactionStageViewData(FactionId faction) const {
    const FactionColors& colors = _masterAssetSettings.FactionAssetSettings->GetFactionColorDefinitions(faction);
    const Ptr<ParsedConfigFaction> config = _factionService.GetFactionConfig(faction);
    std::vector<Ptr<CampaignStageViewData>> stages;
    for (const auto& stage : config->stages) {
        const auto data = Make<FactionStageViewData>();
        data->Id = stage->stageId;
        data->PreviousStageIds = stage->previousStageIds;
        data->FactionId = faction;
        data->CompletionStatus = _factionService.GetStageCompletionStatus(faction, stage->stageId);
        data->Unlocked = _factionService.HasReachedStage(faction, stage->stageId);
        data->Color = data->Unlocked ? colors.Color() : colors.StageLockedColor();
        data->HighlightColor = data->Unlocked ? colors.StageHighlightColor() : colors.StageLockedHighlightColor();
        stages.push_back(data);
    }
    return stages;
}

}  // namespace Diza
