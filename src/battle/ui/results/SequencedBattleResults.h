#pragma once
#include "engine/animation/Animator.h"
#include "engine/ui/UILabel.h"
#include "features/rewards/results/IBattleResultScreen.h"

namespace Diza {

/// Plays the banner of victory or defeat, and then hands over to the results screen of the mission's kind.
class SequencedBattleResults final : public ABattleResultScreen {
public:
    void Load() override;
    void Show(Ptr<BattleResultsInfo> info, Callback onFinished) override;
    void OnRewardsReceived(std::vector<Ptr<Reward>> rewards) override;

    void ShowInnerResultScreen();
    static void HideGameCamera();

    /// The key of "Victory", "Defeat" or "Retreat".
    static const char* TitleKey(const BattleResultsInfo& info);

    FIELDS_OF(ABattleResultScreen, _gameEndedLabel, _animator)

private:
    /// What has come before the inner screen waits for it.
    void HandOver();

    Ref<engine::UILabel> _gameEndedLabel;
    Ref<engine::Animator> _animator;
    Ref<ABattleResultScreen> _battleResults;
    Ptr<BattleResultsInfo> _info;
    Callback _onFinished;
    std::optional<std::vector<Ptr<Reward>>> _waitingRewards;
    bool _isShowWaiting = false;
};

/// Passes the events of the banner's animation on to its screen.
class NextSequencedBattleResult final : public engine::Component {
public:
    Ref<SequencedBattleResults> SequencedBattleResult;

    void ShowNextScreenSequence() { SequencedBattleResult->ShowInnerResultScreen(); }
    void HideGameCamera() { SequencedBattleResults::HideGameCamera(); }

    FIELDS(SequencedBattleResult)
    ACTIONS(ShowNextScreenSequence, HideGameCamera)
};

}  // namespace Diza
