#pragma once
#include "ui/kit/viewContracts.h"
#include "ui/presenters/rewards/IRewardPresenter.h"

namespace Diza {

class APlayableMission;
class IMissionDifficultyObserver;
class IRegimentPresenter;

enum class MissionType { Single, Multiple, Boss, PVP, Factions };
ENUM_NAMES(MissionType, Single, Multiple, Boss, PVP, Factions)

/// The battle that a shire offers.
class IMissionPresenter : public IViewDataContext {
public:
    /// The shire's id.
    virtual std::string Id() const = 0;
    /// In skulls, from 1, against the player's army as it is now; 0 when the enemy has no regiments.
    virtual int Difficulty() = 0;
    /// The listener hears of every later change of the difficulty, whatever has caused it.
    virtual void AddDifficultyChangedListener(IMissionDifficultyObserver& listener) = 0;
    virtual void RemoveDifficultyChangedListener(IMissionDifficultyObserver& listener) = 0;
    virtual std::string LocalizedTitle() const = 0;
    virtual std::string LocalizedDescription() const = 0;
    virtual std::string BattleTypeIconName() const = 0;
    virtual std::string BattleType() const = 0;
    virtual ::Diza::MissionType MissionType() const = 0;
    virtual bool IsPvp() const = 0;
    virtual bool IsReachable() const = 0;
    virtual bool HasCrushingVictory() const = 0;
    virtual bool HasShireMultipleMissions() const = 0;
    virtual int MissionAmountInShire() const = 0;
    virtual int MissionIndexInShire() const = 0;
    virtual int NumPlayerSpawnPoints() const = 0;
    virtual int MinUnitsToBringByPlayer() const = 0;

    virtual bool IsReplaceable() const = 0;
    /// The time, in Unix seconds, from which replacing the enemy costs nothing.
    virtual int ReplacementAvailableAt() const = 0;
    virtual Ptr<ICostPresenter> ReplacementCost() const = 0;

    // The previews are those of the current difficulty. In the previews for stars, gold comes last.
    virtual RewardPreviewPresenters StarRewardPreviews() = 0;
    virtual RewardPreviewPresenters CrushingRewardPreviews() = 0;
    virtual RewardPreviewPresenters LootRewardPreview() = 0;
    /// The rewards for liberating the shire.
    virtual std::vector<Ptr<Reward>> Rewards() const = 0;

    virtual std::vector<Ptr<IRegimentPresenter>> EnemyArmy() const = 0;
    virtual std::string EnemyArmyId() const = 0;
    virtual double EnemyArmyScore() const = 0;
    virtual std::string EnemyPVPid() const = 0;
    virtual std::string EnemyPVPName() const = 0;
    virtual std::string EnemyPVPRank() const = 0;
    virtual int EnemyPVPPoints() const = 0;

    virtual void UpdateCost() = 0;
    virtual void UpdatePlayAbleMission(Ptr<APlayableMission> mission) = 0;
};

}  // namespace Diza
