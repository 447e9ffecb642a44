#pragma once
#include "features/factions/campaigns/campaignViewData.h"
#include "model/config/FactionId.h"

namespace Diza {

struct FactionStageViewData final : CampaignStageViewData {
    FactionStageCompletionStatus CompletionStatus = FactionStageCompletionStatus::None;
    bool Unlocked = false;
    ::Diza::FactionId FactionId = ::Diza::FactionId::None;
    base::Color Color, HighlightColor;
};

/// Its stages are of type FactionStageViewData.
struct FactionMapViewData final : CampaignViewData {
    Color ArmyFlagColor;
    std::string TargetBriefingStageId;  // its briefing is opened at once; may be empty
    bool HasFinishedMap = false;
};

}  // namespace Diza
