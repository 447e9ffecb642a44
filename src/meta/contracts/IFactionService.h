#pragma once
#include "base/Color.h"
#include "base/DateTime.h"
#include "meta/contracts/FactionEnergyData.h"
#include "model/config/FactionId.h"

namespace Diza {

class APlayableMission;
class ICampaignSettings;
struct FactionsChapterUnlockCondition;
struct ParsedConfigFaction;
struct ParsedConfigFactionStage;
struct ParsedMissionConfig;
struct ParsedReward;
struct ParsedStateFaction;
struct ParsedStateFactionStage;

/// The rules of the faction campaigns, read from the game model at each call. Methods throw for a faction, stage or
/// chapter that the configuration lacks.
class IFactionService {
public:
    virtual ~IFactionService() = default;

    // Requests. Each successful one fires a signal of factionSignals.h.
    /// Unless a page awaits the answer, a failure shows no popup.
    virtual void RefetchFaction(bool isAwaited = true) = 0;
    virtual void FarmStage(const std::string& stageId, int amount) = 0;
    /// Asks the player to confirm the price first.
    virtual void PurchaseEnergy() = 0;

    // Energy and coins
    virtual FactionEnergyData GetFactionEnergy() const = 0;
    virtual bool HasEnoughEnergy(int requiredFactionEnergy) const = 0;
    virtual int GetEnergyPurchaseAmount() const = 0;
    virtual int GetEnergyPurchasePremiumCost() const = 0;
    virtual int GetFarmMaxAmount() const = 0;
    virtual int GetFarmMaxAmountWithEnergy(FactionId factionId, const std::string& stageId) const = 0;
    /// The energy for one battle, whether it is fought or farmed.
    virtual int GetFarmCost(FactionId factionId, const std::string& stageId) const = 0;
    virtual std::string GetFactionResourceType(FactionId factionId) const = 0;
    virtual int GetAmountOfFactionCoins(FactionId factionId) const = 0;
    /// Returns 0 when there is no limit.
    virtual int GetFactionCoinsCap(FactionId factionId) const = 0;

    // The rotation. The active faction is always the one that the server named last.
    virtual bool HasFactionData() const = 0;
    virtual int GetActiveFactionIndex() const = 0;
    virtual FactionId GetActiveFaction() const = 0;
    virtual std::string GetActiveFactionIconName() const = 0;
    virtual Color GetActiveFactionColor() const = 0;
    /// Returns one faction for each day, starting with today's.
    virtual std::vector<FactionId> GetSequenceSchedule() const = 0;
    /// Negative when the rotation is overdue.
    virtual TimeSpan GetTimeUntilFactionChange() const = 0;

    // Progress
    /// Returns null for a faction without progress.
    virtual Ptr<ParsedStateFaction> GetFactionState(FactionId factionId) const = 0;
    virtual Ptr<ParsedStateFactionStage> GetStageState(FactionId factionId, const std::string& stageId) const = 0;
    virtual FactionStageCompletionStatus GetStageCompletionStatus(const std::string& stageId) const = 0;
    virtual FactionStageCompletionStatus GetStageCompletionStatus(FactionId factionId,
                                                                  const std::string& stageId) const = 0;
    virtual bool HasFinishedStage(const std::string& stageId) const = 0;
    /// Whether the stage can be played, because it has no predecessor or one of them has been won.
    virtual bool HasReachedStage(FactionId factionId, const std::string& stageId) const = 0;
    /// Whether the server lists the stage among those of the player.
    virtual bool HasStageBeenReached(FactionId factionId, const std::string& stageId) const = 0;
    /// Returns the furthest stage that the player has unlocked, or the first stage when there is no progress. Returns
    /// an empty id when no stage leads to another.
    virtual std::string GetLastUnlockedStageId(FactionId factionId) const = 0;
    virtual int GetNumberOfFinishedStages(FactionId factionId) const = 0;
    virtual int GetNumberOfStages(FactionId factionId) const = 0;
    /// Returns the digit of the chapter in the stage's id.
    virtual std::string GetChapterToFinish(const std::string& stageId) const = 0;

    // The unlock condition of the chapter that contains one of the active faction's stages
    virtual Ptr<FactionsChapterUnlockCondition> GetUnlockCondition(const std::string& stageId) const = 0;
    virtual bool HasUnmetUnlockConditions(const std::string& stageId) const = 0;
    /// Returns false when the game doesn't have enough regiments yet to meet the condition.
    virtual bool GameDoesHaveAllRequiredFactionRegiments(const std::string& stageId) const = 0;
    virtual int GetRegimentsForFactionAndRank(FactionId factionId, int minimumRank) const = 0;
    /// Returns the first faction that is named in the regiment's tags.
    virtual FactionId GetFactionFromRegimentId(const std::string& regimentId) const = 0;

    // Stages
    virtual const ICampaignSettings& GetCampaignSettings(FactionId factionId) const = 0;
    virtual Ptr<ParsedConfigFaction> GetFactionConfig(FactionId factionId) const = 0;
    virtual Ptr<ParsedConfigFactionStage> GetStageConfig(FactionId factionId, const std::string& stageId) const = 0;
    virtual Ptr<ParsedMissionConfig> GetMissionConfig(FactionId factionId, const std::string& stageId) const = 0;
    virtual std::vector<Ptr<ParsedReward>> GetMileStoneRewards(FactionId factionId,
                                                               const std::string& stageId) const = 0;
    virtual std::vector<Ptr<ParsedReward>> GetStandardRewards(FactionId factionId,
                                                              const std::string& stageId) const = 0;
    /// Creates a new mission at each call.
    virtual Ptr<APlayableMission> GetMission(FactionId factionId, const std::string& stageId) const = 0;
    /// In skulls.
    virtual int GetMissionDifficulty(FactionId factionId, const std::string& stageId) const = 0;
    // Finished texts. A stage without its own text uses that of an earlier stage.
    virtual std::string GetStoryTitle(FactionId factionId, const std::string& stageId) const = 0;
    virtual std::string GetStoryContent(FactionId factionId, const std::string& stageId) const = 0;

    /// Sets the stage whose briefing the story screen opens next. An empty id means none.
    virtual void SetTargetBriefingStageId(std::string stageId) = 0;
    virtual const std::string& GetTargetBriefingStageId() const = 0;
};

}  // namespace Diza
