#include "features/results/BattleReport.h"
#include "assets/templates/UiUtils.h"
#include "battle/ui/results/EndOfRoundTrackingData.h"
#include "battle/ui/results/IBattleResultScreen.h"
#include "battle/ui/results/resultSignals.h"
#include "engine/container/SignalBus.h"
#include "features/rewards/leaderboards/LeaderboardsController.h"
#include "frame/tutorial/ITutorialService.h"
#include "meta/forge/IUltraProgressionService.h"
#include "meta/rewards/Reward.h"
#include "meta/rewards/RewardToken.h"
#include "meta/rewards/RewardTokenController.h"
#include "model/GameModel.h"
#include "model/diff/ParsedUserStateDiff.h"
#include "model/missions/FactionMission.h"
#include "model/player/MissedRewards.h"
#include "model/player/VorgauntLevelModel.h"
#include "model/regiments/IRegimentsModel.h"
#include "model/regiments/StatefulRegiment.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "model/state/rewardRecords.h"
#include "net/INetworkService.h"
#include "net/KeptReport.h"
#include "net/accounts/IdentityPreferences.h"
#include "net/messages/FinishRaidBattle.h"
#include "services/tracking/TrackingController.h"

namespace Diza {

namespace {

struct Outcome {
    BattleResult ofMission;
    const char* forServer;
};

const OrderedMap<BattleLogic::GameEndReason, Outcome> Outcomes{
    {BattleLogic::GameEndReason::Won, {BattleResult::BattleWon, "win"}},
    {BattleLogic::GameEndReason::Lost, {BattleResult::BattleLost, "lose"}},
    {BattleLogic::GameEndReason::Surrender, {BattleResult::BattleSurrendered, "surrender"}},
};

}  // namespace

BattleReport::BattleReport(Ptr<BattleResultsInfo> info, const BattleResultsTrackingInfo& tracking,
                           Ptr<APlayableMission> mission, const IUltraProgressionService& paragons,
                           IRegimentsModel& regiments, GameModel& gameModel, LeaderboardsController& leaderboards,
                           RewardTokenController& rewardTokens, ITutorialService& tutorials, INetworkService& network,
                           engine::SignalBus& signals, const Reward::Factory& rewardFactory)
    : _info(std::move(info)),
      _tracking(tracking),
      _mission(std::move(mission)),
      _regiments(regiments),
      _gameModel(gameModel),
      _leaderboards(leaderboards),
      _rewardTokens(rewardTokens),
      _tutorials(tutorials),
      _network(network),
      _signals(signals),
      _rewardFactory(rewardFactory) {
    _mission->SetResult(Outcomes.At(_info->EndReason()).ofMission);
    _payload->battleResults = GetBattleResults(*_info, paragons, _mission->IsPvp());
    _payload->battleDuration = tracking.roundTime;
    _mission->AddPayloadInfo(*_payload);
}

Ptr<BattleResultsPayload> BattleReport::GetBattleResults(const BattleResultsInfo& info,
                                                         const IUltraProgressionService& paragons, bool isPvp) {
    const auto results = Make<BattleResultsPayload>();
    results->result = Outcomes.At(info.EndReason()).forServer;
    results->turncount = info.TurnsPlayed();
    for (const auto& [unit, result] : info.GetUnits()) {
        const UnitStatistics& statistics = result->Statistics;
        const int paragonSoldiers = isPvp ? 0 : paragons.GetProgressionBonusStackSize(result->Id);
        const int initial = unit->DamageSystem().OriginalUnits() - paragonSoldiers;
        results->regiments[result->PlayerId].TryAdd(
            result->Id, {
                            .damageDealt = statistics.TotalDamageDealt,
                            .killingBlows = statistics.TotalKillingBlows,
                            .unitsKilled = statistics.TotalUnitsKilled,
                            .totalHitpointsLost = statistics.TotalHitpointsLost,
                            .remaining = std::min(initial, unit->DamageSystem().UnitsLeft()),
                            .initialHP = statistics.InitialHitpoints,
                            .initialStackSize = initial,
                            .itemIds = result->ItemIds,
                        });
    }
    return results;
}

void BattleReport::KeepWith(const std::vector<std::string>& medals) const {
    const auto payload = Make<FinishBattlePayload>(*_payload);
    payload->battleResults = Make<BattleResultsPayload>(*_payload->battleResults);
    auto& regiments = payload->battleResults->regiments[_gameModel.User().PlayerState()->uuid];
    if (!regiments.IsEmpty()) std::ranges::copy(medals, std::back_inserter(regiments.begin()->second.itemIds));
    Keep(*_mission->GetBattleFinishCommand(IdentityPreferences::UserId(), payload));
}

/// Also notes the player's level, with which the map finds out later that the battle has raised it.
void BattleReport::Keep(const IDizaMessage& report) const {
    VorgauntLevelModel::KeepSeenLevel(_gameModel.User().State()->player->vorgauntLevel);
    KeptReport::Keep(report);
}

void BattleReport::SendBattleEnd(const ABattleResultScreen& screenTemplate) {
    _info->SetCrushingVictory(_mission->IsCompletedWithCrushingVictory(*_info));
    for (const auto& regiment : _regiments.GetPlayerRegiments())
        _info->UnitXPs().Set(regiment->id, regiment->CurrentXP());

    const Ptr<IDizaMessage> request = _mission->GetBattleFinishCommand(IdentityPreferences::UserId(), _payload);
    if (const auto raid = request.As<Network::FinishRaidBattle>())
        if (const auto* opponents = _payload->battleResults->regiments.Find("RaidOpponent"))
            if (const auto* boss = opponents->Find(raid->BossId())) _info->SetRaidData(boss->totalHitpointsLost);

    _screen = UiUtils::DuplicateIntoUIRoot(screenTemplate);
    _screen->Load();
    const char* const result = _mission->Result() == BattleResult::BattleWon ? "won" : "lost";
    _screen->Show(_info, [report = PtrTo(this), result] {
        if (!report->_unseenRewards.empty()) MissedRewards::Forget(std::exchange(report->_unseenRewards, {}));
        if (!report->_mission.As<FactionMission>())
            report->_tutorials.TryStartingTutorial(TutorialEntryPoint::BattleEndedAfterResults, result);
    });
    Keep(*request);
    _network.SendAndWait<ParsedUserStateDiff>(request,
                                              [report = PtrTo(this), request](const Ptr<ParsedUserStateDiff>& diff) {
                                                  KeptReport::Answer(*request, diff->TokenIds());
                                                  report->OnReply();
                                              });
}

void BattleReport::OnReply() {
    const std::vector<Ptr<Reward>> rewards = CollectRewards();
    if (!_mission.As<FactionMission>()) {
        const auto season = _leaderboards.CurrentUserSeasonState();
        TrackingController::TrackEndOfRound(
            EndOfRoundTrackingData(*_info, _tracking, *_payload, *_mission, rewards, season, _gameModel));
    }

    const auto token = _gameModel.User().State()->redeemables.Get(_payload->uuid);
    if (_screen && token && !token->rewards.empty())
        _unseenRewards = MissedRewards::Keep(_payload->uuid, token);  // they follow the outcome
    if (_screen) _screen->OnRewardsReceived(rewards);
    _tutorials.SetRewards(rewards);
    _signals.Fire(BattleRewardsReceivedSignal{rewards});
}

std::vector<Ptr<Reward>> BattleReport::CollectRewards() const {
    std::vector<Ptr<Reward>> rewards;
    _rewardTokens.AddTokens(_rewardFactory);
    if (const auto token = _gameModel.User().State()->redeemables.Get(_payload->uuid))
        for (const auto& reward : token->rewards) rewards.push_back(Make<NonApplicableReward>(*reward));
    return rewards;
}

}  // namespace Diza
