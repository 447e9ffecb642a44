#include "features/worldmap/view/LastBattle.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "engine/container/SignalBus.h"
#include "features/level/levelCommands.h"
#include "features/worldmap/model/WorldMapController.h"
#include "frame/Follow.h"
#include "frame/tutorial/ITutorialService.h"
#include "frame/worldMapSignals.h"
#include "meta/rewards/RewardToken.h"
#include "meta/rewards/RewardTokenController.h"
#include "model/GameModel.h"
#include "model/missions/FactionMission.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/KeptReport.h"
#include "rules/logic/BaseDizaGame.h"
#include "ui/popups/queue/IWorldMapPopupQueue.h"
#include "ui/popups/queue/popupOperations.h"
#include "ui/screens/IUIExecutor.h"

namespace Diza {

namespace {

/// After a faction battle, takes the player back to that faction's screen.
class OpenViewAfterBattleOperation final : public QueueablePopupOperation {
    void Execute(IUIExecutor& executor, IPopupFactory&, Callback onFinishedCallback) override {
        executor.OpenAppropriateFactionView(std::move(onFinishedCallback));
    }
};

/// Celebrates a level that the player has gained in a battle.
class LevelUpOperation final : public QueueablePopupOperation {
public:
    LevelUpOperation(engine::SignalBus& signals, VorgauntLevelModel& levelModel,
                     UpdateVorgauntLevelModelCommand& levelUpdate)
        : _signals(signals), _levelModel(levelModel), _levelUpdate(levelUpdate) {}

private:
    QueueablePopupOperationOrder Priority() const override { return QueueablePopupOperationOrder::ShireLiberation; }
    void Execute(IUIExecutor&, IPopupFactory&, Callback onFinishedCallback) override {
        _onFinished = std::move(onFinishedCallback);
        _signals.Subscribe<VorgauntLevelUpPopupClosedSignal>(this, &LevelUpOperation::Finish);
        const int shown = _levelModel.CurrentVorgauntLevel;
        _levelUpdate.Execute();
        if (_levelModel.CurrentVorgauntLevel == shown) Finish();  // the popup came while this one had to wait
    }
    void Finish() { CallIfSet(std::exchange(_onFinished, nullptr)); }

    engine::SignalBus& _signals;
    VorgauntLevelModel& _levelModel;
    UpdateVorgauntLevelModelCommand& _levelUpdate;
    Callback _onFinished;
};

constexpr std::string_view SeenSpoilsKey = "lastBattle_seenSpoils";

std::string LastPlayedShireId() { return engine::KeyValueStore::GetText(LastBattle::LAST_PLAYED_MISSION_PLAYER_PREFS); }

}  // namespace

void LastBattle::CleanPlayerPrefs() { engine::KeyValueStore::Delete(LAST_PLAYED_MISSION_PLAYER_PREFS); }

Ptr<Shire> LastBattle::PlayedShire() const { return _world.GetShire(LastPlayedShireId()); }

bool LastBattle::WasLastLevelWon() const {
    const Ptr<APlayableMission> mission = _world.GetMission(LastPlayedShireId());
    if (!mission) return true;
    return mission->IsStronghold() && mission->ShireId() == _tutorials.LastShireId() &&
           _tutorials.LastMissionResult() == BattleLogic::GameEndReason::Won;
}

void LastBattle::HandleShireLiberation() {
    // Raiders may already have come to the site again, so its present mission doesn't matter here.
    const std::string shireId = _tutorials.LastShireId();
    const bool isNews = _tutorials.LastMissionResult() == BattleLogic::GameEndReason::Won &&
                        engine::KeyValueStore::GetText(SeenSpoilsKey) != shireId;
    // A login tells of the last spoils again, because the last game may have ended before it showed them.
    if (isNews) _rewardTokens.AddTokens(_rewardFactory);
    _gameModel.User().State()->redeemables.Clear();
    const Ptr<RewardToken> token = isNews ? _rewardTokens.GetRedeemedShireLiberationReward(shireId) : nullptr;
    if (!token) return;
    _signals.Fire(ShireLiberatedSignal{shireId});
    _tutorials.TryStartingTutorial(TutorialEntryPoint::ShireLiberated, shireId);
    const auto popup = Make<ShireLiberationPopupOperation>(token->Rewards(), _presenters);
    popup->onSeen = [shireId] { engine::KeyValueStore::SetText(SeenSpoilsKey, shireId); };
    _popupQueue.AddPopup(popup);
    _rewardTokens.RemoveRewardAfterLiberation(shireId);
}

void LastBattle::CelebrateLevels(const base::Object& visit) {
    // After a restart, the model already has the new level.
    _levelModel.CurrentVorgauntLevel = VorgauntLevelModel::SeenLevel(_levelModel.CurrentVorgauntLevel);
    QueueLevelUpIfNecessary();
    const auto level = [this] {
        const Ptr<ParsedUserState> user = _gameModel.User().State();
        return user ? user->player->vorgauntLevel : 0;
    };
    FollowChanges(&visit, level, [this](int present) {
        if (present <= _levelModel.CurrentVorgauntLevel) return;
        QueueLevelUpIfNecessary();
        _popupQueue.Refresh();
    });
}

void LastBattle::QueueLevelUpIfNecessary() {
    const int shown = _levelModel.CurrentVorgauntLevel;
    if (shown <= 0) return;
    if (_gameModel.User().State()->player->vorgauntLevel > shown)
        _popupQueue.AddPopup(Make<LevelUpOperation>(_signals, _levelModel, _levelUpdate));
    else if (!KeptReport::Find())  // which may bring the level
        VorgauntLevelModel::ForgetSeenLevel();
}

void LastBattle::QueueFactionScreenIfNeccessary() {
    if (_battles.ActiveMission().As<FactionMission>()) _popupQueue.AddPopup(Make<OpenViewAfterBattleOperation>());
}

}  // namespace Diza
