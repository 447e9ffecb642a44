#pragma once
#include "engine/scene/SceneObject.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

class ICampaignSettings;

/// What every kind of stage shows.
struct CampaignStageViewData : IViewData {
    std::string Id;
    std::vector<std::string> PreviousStageIds;

    bool HasPreviousStages() const { return !PreviousStageIds.empty(); }
};

/// What every kind of campaign map shows.
struct CampaignViewData : IViewData {
    const ICampaignSettings* Campaign = nullptr;
    std::vector<Ptr<CampaignStageViewData>> Stages;
    std::string LastUnlockedStageId;
    std::string LastSelectedStage;
    std::string PreviouslyUnlockedStageId;  // as the view data before this one had it; empty for the first
    bool ShouldAnimateRegiment = false;
    Ref<engine::SceneObject> ArmyPrefab;
};

class ICampaignMapViewDataProvider {
public:
    virtual ~ICampaignMapViewDataProvider() = default;

    virtual Ptr<CampaignViewData> GetViewData(const ICampaignSettings& campaign,
                                              const std::string& lastSelectedStageId) = 0;
};

struct CampaignStageEventArgs {
    std::string StageId;
};

}  // namespace Diza
