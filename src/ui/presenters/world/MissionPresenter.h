#pragma once
#include "base/Observers.h"
#include "meta/presenters/observers.h"
#include "ui/presenters/world/IMissionPresenter.h"

namespace Diza {

class GameConfig;
class GameModel;
class IPresenterSource;
class IRegimentsModel;
class IViewPresenter;
class UserModel;
struct BattleTypeConfig;
struct ParsedRewardPreviewConfig;

class MissionPresenter final : public base::Object, public IMissionPresenter {
public:
    MissionPresenter(Ptr<APlayableMission> mission, GameModel& gameModel, GameConfig& gameConfig,
                     IRegimentsModel& regiments, IViewPresenter& viewPresenter);
    void Dispose() override;

    std::string Id() const override;
    int Difficulty() override;
    void AddDifficultyChangedListener(IMissionDifficultyObserver& listener) override;
    void RemoveDifficultyChangedListener(IMissionDifficultyObserver& listener) override;
    std::string LocalizedTitle() const override;
    std::string LocalizedDescription() const override;
    std::string BattleTypeIconName() const override;
    std::string BattleType() const override;
    ::Diza::MissionType MissionType() const override;
    bool IsPvp() const override;
    bool IsReachable() const override;
    bool HasCrushingVictory() const override;
    bool HasShireMultipleMissions() const override { return MissionAmountInShire() > 1; }
    int MissionAmountInShire() const override;
    int MissionIndexInShire() const override;
    int NumPlayerSpawnPoints() const override;
    int MinUnitsToBringByPlayer() const override;
    bool IsReplaceable() const override;
    int ReplacementAvailableAt() const override;
    Ptr<ICostPresenter> ReplacementCost() const override;
    RewardPreviewPresenters StarRewardPreviews() override;
    RewardPreviewPresenters CrushingRewardPreviews() override;
    RewardPreviewPresenters LootRewardPreview() override;
    std::vector<Ptr<Reward>> Rewards() const override;
    std::vector<Ptr<IRegimentPresenter>> EnemyArmy() const override;
    std::string EnemyArmyId() const override;
    double EnemyArmyScore() const override;
    std::string EnemyPVPid() const override;
    std::string EnemyPVPName() const override;
    std::string EnemyPVPRank() const override;
    int EnemyPVPPoints() const override;

    void UpdateCost() override;
    void UpdatePlayAbleMission(Ptr<APlayableMission> mission) override { _mission = std::move(mission); }

private:
    /// Returns null for a mission without a shire, or of an unknown type.
    Ptr<BattleTypeConfig> TypeConfig() const;
    /// Returns an empty configuration when the mission has none for its difficulty.
    ParsedRewardPreviewConfig PreviewConfig();
    /// The score of the strongest regiments that the player may bring.
    double PlayerArmyScore() const;

    Ptr<APlayableMission> _mission;
    UserModel& _userModel;
    Ref<IPresenterSource> _presenterSource;
    GameConfig& _gameConfig;
    IRegimentsModel& _regiments;
    Ptr<ICostPresenter> _replacementCost;
    Observers<IMissionDifficultyObserver> _difficultyListeners;
    Subscription _difficultyFollowed;  // while there are listeners
};

}  // namespace Diza
