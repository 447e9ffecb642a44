#pragma once
#include "battle/ui/results/IBattleResultScreen.h"
#include "engine/animation/Animator.h"
#include "engine/ui/UILabel.h"

namespace Diza {

class IStartNewBattleService;
class MasterAssetSettings;

/// Plays the banner of victory or defeat, and then opens the results screen for the type of the mission.
class SequencedBattleResults final : public ABattleResultScreen {
public:
    void Load() override;
    void Show(Ptr<BattleResultsInfo> info, Callback onFinished) override;
    void OnRewardsReceived(std::vector<Ptr<Reward>> rewards) override;

    void ShowInnerResultScreen();
    static void HideGameCamera();

    /// Returns the text key of "Victory", "Defeat" or "Retreat".
    static const char* TitleKey(const BattleResultsInfo& info);

    FIELDS_OF(ABattleResultScreen, _gameEndedLabel, _animator)

private:
    /// Passes the calls that came before the inner screen was loaded on to it.
    void HandOver();
    /// The results go with their battle, also when the game reloads in the middle of them.
    void Close();

    engine::Service<MasterAssetSettings> _settings{this};
    engine::Service<IStartNewBattleService> _battles{this};
    Ref<engine::UILabel> _gameEndedLabel;
    Ref<engine::Animator> _animator;
    Ref<ABattleResultScreen> _battleResults;
    Ptr<BattleResultsInfo> _info;
    Callback _onFinished;
    std::optional<std::vector<Ptr<Reward>>> _waitingRewards;
    bool _isShowWaiting = false;
};

/// Forwards the events of the banner's animation to the results screen.
class NextSequencedBattleResult final : public engine::Component {
public:
    Ref<SequencedBattleResults> SequencedBattleResult;

    void ShowNextScreenSequence() { SequencedBattleResult->ShowInnerResultScreen(); }
    void HideGameCamera() { SequencedBattleResults::HideGameCamera(); }

    FIELDS(SequencedBattleResult)
    ACTIONS(ShowNextScreenSequence, HideGameCamera)
};

}  // namespace Diza
