#pragma once
#include "engine/scene/SceneObject.h"
#include "ui/kit/viewContracts.h"

namespace Diza {

class ICampaignSettings;

/// The data that all kinds of stages share.
struct CampaignStageViewData : IViewData {
    std::string Id;
    std::vector<std::string> PreviousStageIds;

    bool HasPreviousStages() const { return !PreviousStageIds.empty(); }
};

/// The data that all kinds of campaign maps share.
struct CampaignViewData : IViewData {
    const ICampaignSettings* Campaign = nullptr;
    std::vector<Ptr<CampaignStageViewData>> Stages;
    std::string LastUnlockedStageId;
    std::string LastSelectedStage;
    std::string PreviouslyUnlockedStageId;  // LastUnlockedStageId of the previous view data; empty the first time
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
