#pragma once
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "foundation/enumerations.h"
#include <optional>

namespace Diza {

struct CampaignRegiment;
struct ParsedCampaignRegiment;
struct ParsedPerformanceDescription;
struct ParsedRewardPreviewConfig;

using PerformanceIndicators = OrderedMap<std::string, Ptr<ParsedPerformanceDescription>>;

/// What a playable mission reads of its configuration. A text that isn't configured is empty.
class IMissionInfo {
public:
    virtual ~IMissionInfo() = default;
    virtual const std::string& MapId() const = 0;
    virtual const std::string& MissionId() const = 0;
    virtual const std::string& SpawnPointSetId() const = 0;
    /// Null if the battlefield has no items. Any text, also an empty one, stands for those of its variation.
    virtual const std::optional<std::string>& ItemDataId() const = 0;
    virtual std::string ArmyId() const = 0;
    virtual const std::string& BattleType() const = 0;
    virtual const std::string& MaterialSwapId() const = 0;
    /// Unix seconds; 0 for a mission that can't be replaced.
    virtual int RespawnableAt() const = 0;
    virtual bool IsReplaceable() const = 0;
    virtual std::string Strategy() const = 0;
    virtual const std::vector<std::string>& EnvironmentItems() const = 0;
    virtual const std::vector<Ptr<ParsedRewardPreviewConfig>>& RewardPreviews() const = 0;
    /// An unknown type of screen is an error.
    virtual OrderedMap<LoadingScreenType, std::vector<std::string>> LoadingScreens() const = 0;
    /// Returns new records at each call.
    virtual std::vector<Ptr<CampaignRegiment>> Army() const = 0;
    virtual const std::vector<Ptr<ParsedCampaignRegiment>>& ParsedArmy() const = 0;
    virtual double ArmyScore() const = 0;
    virtual const PerformanceIndicators& PerformanceIndicator() const = 0;
};

}  // namespace Diza
