#include "features/results/GameflowEndBehaviour.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "battle/runner/logging/TrackingLogger.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/results/IBattleResultScreen.h"
#include "battle/ui/results/resultSignals.h"
#include "battle/view/RegimentXpCalculatorHelper.h"
#include "engine/services/TrackingConsent.h"
#include "features/results/BattleReport.h"
#include "features/results/BrigandIslandMedalScreen.h"
#include "foundation/logging/DebugLog.h"
#include "frame/IGameFlow.h"
#include "model/missions/APlayableMission.h"
#include "ui/presenters/IViewPresenter.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/utils/hiddenViews.h"

namespace Diza {

namespace {

/// Returns the level of the brigand island that ends with this battle, or null.
Ptr<IPVSELevelPresenter> LevelOfBossBattle(const APlayableMission& mission, IViewPresenter& presenters) {
    if (!mission.IsPvse()) return nullptr;
    const Ptr<IPVSEPresenter> island = presenters.PVSEPresenter();
    const Ptr<IPVSELevelPresenter> level = island->GetLevel(island->CurrentLevelId());
    const bool isBoss = level && level->BattleCount() == island->WonBattles() + 1;
    DebugLog::Info("--> Pvse battle {0}, is boss? {1}", island->CurrentLevelId(), isBoss);
    return isBoss ? level : nullptr;
}

}  // namespace

Ptr<BattleReport> GameflowEndBehaviour::Report(const BattleResultsInfo& info) {
    return _container->Resolve<BattleReport::Factory>().Create(
        Make<BattleResultsInfo>(info), _container->Resolve<TrackingLogger>().TrackingInfo(),
        _container->Resolve<IStartNewBattleService>().ActiveMission());
}

/// If the game ends before the results are shown, its next start reports the battle, with the medals of an island's
/// boss.
void GameflowEndBehaviour::OnDecided(const BattleResultsInfo& info) {
    const Ptr<BattleReport> report = Report(info);
    const Ptr<APlayableMission> mission = _container->Resolve<IStartNewBattleService>().ActiveMission();
    const auto level = LevelOfBossBattle(*mission, _container->Resolve<IViewPresenter>());
    const bool bringsMedals = level && mission->Result() == BattleResult::BattleWon;
    report->KeepWith(bringsMedals ? BrigandIslandMedalScreen::EarnedMedals(report->Info(), *mission, level->Medal())
                                  : std::vector<std::string>());
}

void GameflowEndBehaviour::Finish(BattleResultsInfo& info) {
    const Ptr<APlayableMission> mission = _container->Resolve<IStartNewBattleService>().ActiveMission();
    if (!mission) return;  // a reload has ended the lesson before the results; the next login reports the battle
    auto& trackingLogger = _container->Resolve<TrackingLogger>();
    trackingLogger.BattleFinished();
    _container->Resolve<engine::TrackingConsent>().Request([](bool) {});

    const auto& experience = _container->Resolve<RegimentXpCalculatorHelper>();
    for (const auto& [unit, result] : info.GetUnits())
        if (result->Side == BattleSide::Player)
            info.GainedXPs().Set(result->Id, experience.GetGainedXPDuringBattleFor(*unit));
    const Ptr<BattleReport> report = Report(info);
    auto send = Guard(this, [this, report] { report->SendBattleEnd(_container->Resolve<ABattleResultScreen>()); });
    if (const auto level = LevelOfBossBattle(*mission, _container->Resolve<IViewPresenter>());
        level && mission->Result() == BattleResult::BattleWon) {
        const auto medals =
            CreateHiddenView<BrigandIslandMedalScreen>(UiUtils::Templates().BRIGAND_ISLAND_MEDAL_SCREEN);
        medals->SetupMedalScreen(report->Info(), report->Payload(), level, send);
        return report->KeepWith(medals->MedalsToGive());
    }
    send();
}

void GameflowEndBehaviour::Back() {
    if (std::exchange(_quittingInProgress, true)) return;
    engine::SignalBus& signals = _container->Signals();
    if (const Ptr<APlayableMission> mission = _container->Resolve<IStartNewBattleService>().ActiveMission()) {
        signals.Fire(BattleResultReasonIdentifiedSignal{{BattleLogic::GameEndReason::Surrender}});
        mission->Cleanup();
    }
    IGameFlow::Instance()->ChangeGameModule(GameModule::WorldMap);
    signals.Fire(BattleEndSignal{});
}

}  // namespace Diza
