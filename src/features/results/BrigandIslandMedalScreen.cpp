#include "features/results/BrigandIslandMedalScreen.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "foundation/logging/DebugLog.h"
#include "model/missions/APlayableMission.h"
#include "model/missions/ParsedMissionConfig.h"
#include "net/messages/battlePayloads.h"
#include "ui/presenters/world/IPVSEPresenter.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

MedalDisplayState BrigandIslandMedalScreen::ComputeDisplayState(int tier, const Ptr<BattleResultsInfo>& info,
                                                                const Ptr<ParsedPerformanceDescription>& limits,
                                                                int medalsHeld) {
    if (tier < medalsHeld) return DisplayState::pickedUp;
    if (!limits) return DisplayState::needPickUp;
    if (!info) return DisplayState::off;

    const bool inTime = limits->turnLimit < 0 || info->TurnsPlayed() <= limits->turnLimit;
    const bool fewLosses = limits->lossLimit < 0 || info->UnitsLost() <= limits->lossLimit;
    const bool earned = limits->conditionOperator != 0 ? inTime && fewLosses : inTime || fewLosses;
    DebugLog::Warning("Medal: {0} operator: {1} TurnLimit: {2} ({3}) LossLimit: {4} ({5}) result: {6}", MEDALS_ID[tier],
                      limits->conditionOperator, limits->turnLimit, info->TurnsPlayed(), limits->lossLimit,
                      info->UnitsLost(), earned);
    return earned ? DisplayState::needPickUp : DisplayState::off;
}

std::vector<std::string> BrigandIslandMedalScreen::EarnedMedals(const Ptr<BattleResultsInfo>& info,
                                                                const APlayableMission& mission, int medalsHeld) {
    std::vector<std::string> names;
    for (int tier = 0; tier < std::ssize(MEDALS_ID); ++tier)
        if (const std::string name = MEDALS_ID[tier];
            ComputeDisplayState(tier, info, mission.GetPerformanceIndicator(name), medalsHeld) ==
            DisplayState::needPickUp)
            names.push_back(name);
    return names;
}

void BrigandIslandMedalScreen::SetupMedalScreen(Ptr<BattleResultsInfo> resultsInfo, Ptr<FinishBattlePayload> payload,
                                                Ptr<IPVSELevelPresenter> pvseLevel, Callback send) {
    TapToContinue->clicks.Add(this, [this, send] {
        Hide();
        CallIfSet(send);
    });
    const auto mission = _battles->ActiveMission();
    for (int tier = 0; tier < std::min(std::ssize(Medals), std::ssize(MEDALS_ID)); ++tier) {
        const DisplayState state = ComputeDisplayState(
            tier, resultsInfo, mission->GetPerformanceIndicator(MEDALS_ID[tier]), pvseLevel->Medal());
        Medals[tier]->Show(resultsInfo, payload, MEDALS_ID[tier], state, Guard(this, [this] { OnRegimentPicked(); }));
    }
    medalTable->Reposition();
    OnRegimentPicked();
    Show();
}

std::vector<std::string> BrigandIslandMedalScreen::MedalsToGive() const {
    std::vector<std::string> names;
    for (const auto& medal : Medals)
        if (!medal->IsSelected()) names.push_back(medal->Name());
    return names;
}

void BrigandIslandMedalScreen::OnRegimentPicked() { SetActiveOf(TapToContinue, IsAllPicked()); }

void BrigandIslandMedalScreen::StartAnimationSequence() { AnimSequence->ShowMedal(); }

}  // namespace Diza
