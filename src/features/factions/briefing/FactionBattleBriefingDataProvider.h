#pragma once
#include "base/Object.h"
#include "model/config/FactionId.h"

namespace Diza {

class IFactionService;
class IResourceController;
class ITooltipManager;
class Reward;
struct FactionsChapterUnlockCondition;
struct PVSEMissionRegiment;

/// The data of a stage for its briefing, before it is fought or farmed.
struct FactionBattleBriefingViewData {
    std::string ChapterId, StageId;
    int BattleEnergyCost = 0;
    int FarmEnergyCost = 0;  // for one run
    int FarmMaximumAmount = 0;
    int FarmMaximumAmountWithEnergy = 0;
    bool HasReachedStage = false;
    bool IsFarmable = false;
    FactionStageCompletionStatus StageCompletionStatus = FactionStageCompletionStatus::None;
    std::vector<Ptr<PVSEMissionRegiment>> EnemyRegiments;
    std::vector<Ptr<Reward>> Rewards;
    std::vector<Ptr<Reward>> MilestoneRewards;  // empty once the stage is won
    Ptr<Reward> CoinReward;                     // the one of `Rewards` with the faction's coins; may be null
    int PlayerSpawnCount = 0;
    int EnemySpawnCount = 0;
    int CurrentCoinAmount = 0;
    int ResourceCap = 0;  // for coins; 0 means no cap, but then every run exceeds it
    Ptr<FactionsChapterUnlockCondition> UnlockCondition;
    int Difficulty = 0;  // in skulls
    bool HasUnmetUnlockConditions = false;
    bool GameHasAllRegiments = false;
    std::string StoryTitle, StoryText;  // finished texts
    Ptr<ITooltipManager> RewardsTooltipManager;

    bool ExceedsCoinCap(int runs) const;
    /// Returns the first reason why the stage can't be fought, or can't be farmed with all rewards. Returns an empty
    /// text when there is none.
    std::string Warning() const;
};

class IFactionBattleBriefingDataProvider {
public:
    virtual ~IFactionBattleBriefingDataProvider() = default;

    /// The stage must belong to the active faction.
    virtual Ptr<FactionBattleBriefingViewData> GetViewData(const std::string& stageId) const = 0;
};

class FactionBattleBriefingDataProvider final : public base::Object, public IFactionBattleBriefingDataProvider {
public:
    FactionBattleBriefingDataProvider(IFactionService& factionService, IResourceController& resourceController)
        : _factionService(factionService), _resourceController(resourceController) {}

    Ptr<FactionBattleBriefingViewData> GetViewData(const std::string& stageId) const override;

private:
    void AddEnemy(FactionBattleBriefingViewData& data, FactionId faction) const;
    void AddRewards(FactionBattleBriefingViewData& data, FactionId faction) const;

    IFactionService& _factionService;
    IResourceController& _resourceController;
};

}  // namespace Diza
