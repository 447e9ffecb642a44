#pragma once
#include "base/Event.h"
#include "base/Observers.h"
#include "meta/presenters/observers.h"
#include "model/IModelObserver.h"
#include "ui/presenters/world/IMissionPresenter.h"

namespace Diza {

class GameConfig;
class IPresenterSource;
class UserModel;
struct BattleTypeConfig;
struct ParsedRewardPreviewConfig;

class MissionPresenter final : public base::Object,
                               public IMissionPresenter,
                               public IRegimentUpgradeObserver,
                               public IRegimentPurchaseObserver,
                               public IModelObserver {
public:
    MissionPresenter(Ptr<APlayableMission> mission, UserModel& userModel);
    void Dispose() override;

    std::string Id() const override;
    int Difficulty() override;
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

    void AddDifficultyChangedListener(IMissionDifficultyObserver& listener) override { _observers.Add(listener); }
    void RemoveDifficultyChangedListener(IMissionDifficultyObserver& listener) override { _observers.Remove(listener); }
    void UpdateCost() override;
    void UpdatePlayAbleMission(Ptr<APlayableMission> mission) override;

    void UpgradeStarted(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {}
    void UpgradeFinished(const Ptr<IRegimentPresenter>&, const Ptr<IRegimentUpgradeSetItemPresenter>&) override {}
    void UpgradeApplied(const Ptr<IRegimentPresenter>&) override { UpdateDifficulty(); }
    void OnRegimentPurchase(const std::string&) override { UpdateDifficulty(); }
    void OnModelReloaded(IModel&) override { UpdateDifficulty(); }
    void OnValueChanged(const std::string&, const Value&) override { UpdateDifficulty(); }

private:
    /// Returns null for a mission without a shire, or of an unknown type.
    Ptr<BattleTypeConfig> TypeConfig() const;
    /// Returns an empty configuration when the mission has none for its difficulty.
    ParsedRewardPreviewConfig PreviewConfig();
    /// The score of the strongest regiments that the player may bring.
    double PlayerArmyScore() const;
    void UpdateDifficulty();
    void SetDifficulty(int difficulty);

    Ptr<APlayableMission> _mission;
    Ref<UserModel> _userModel;
    Ref<IPresenterSource> _presenterSource;
    GameConfig& _gameConfig;
    Observers<IMissionDifficultyObserver> _observers;
    Subscription _itemEquipped;
    Subscription _fusionFinished;
    Ptr<ICostPresenter> _replacementCost;
    int _difficulty = 0;
    bool _computedDifficulty = false;
};

}  // namespace Diza
