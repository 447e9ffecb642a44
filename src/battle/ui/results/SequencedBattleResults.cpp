#include "battle/ui/results/SequencedBattleResults.h"
#include "assets/IResourcesManager.h"
#include "assets/settings/FactionAssetSettings.h"
#include "assets/settings/LoadingConstantsSettings.h"
#include "assets/settings/MasterAssetSettings.h"
#include "assets/templates/UiUtils.h"
#include "battle/runner/context/BattleInstaller.h"
#include "battle/runner/start/IStartNewBattleService.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "engine/drawing/Camera.h"
#include "model/missions/FactionMission.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void SequencedBattleResults::Load() {
    BattleInstaller::Instance()->OnEnding.Add(this, &SequencedBattleResults::Close);
    const bool isFaction = static_cast<bool>(_battles->ActiveMission().As<FactionMission>());
    const PrefabAssetReference& screen =
        isFaction ? _settings->FactionAssetSettings->BattleResultPrefab() : UiUtils::Templates().BATTLE_RESULT_SCREEN;
    UiUtils::ResourcesManager().LoadAsync<ABattleResultScreen>(
        screen, Guard(this, [this](Ref<ABattleResultScreen> source) {
            _battleResults = UiUtils::DuplicateIntoUIRoot(*source);
            _battleResults->Load();
            HandOver();
        }));
}

const char* SequencedBattleResults::TitleKey(const BattleResultsInfo& info) {
    if (info.EndReason() == BattleLogic::GameEndReason::Won) return "Game_Ended_Victory";
    return info.EndReason() == BattleLogic::GameEndReason::Lost ? "Game_Ended_Lost" : "Game_Ended_Surrender";
}

void SequencedBattleResults::Show(Ptr<BattleResultsInfo> info, Callback onFinished) {
    _info = std::move(info);
    _onFinished = std::move(onFinished);
    const bool isWon = _info->EndReason() == BattleLogic::GameEndReason::Won;
    const bool isCrushing = isWon && _info->IsCrushingVictory();
    _gameEndedLabel->SetText(Localized(isCrushing ? "Game_Ended_Crushing_Victory" : TitleKey(*_info)));
    _animator->SetBool(isCrushing ? "CrushingVictory" : isWon ? "Victory" : "Defeat", true);
}

void SequencedBattleResults::OnRewardsReceived(std::vector<Ptr<Reward>> rewards) {
    _waitingRewards = std::move(rewards);
    HandOver();
}

void SequencedBattleResults::ShowInnerResultScreen() {
    _isShowWaiting = true;
    HandOver();
}

void SequencedBattleResults::HandOver() {
    if (!_battleResults) return;
    if (std::exchange(_isShowWaiting, false)) _battleResults->Show(_info, _onFinished);
    if (const auto rewards = std::exchange(_waitingRewards, {})) _battleResults->OnRewardsReceived(*rewards);
}

void SequencedBattleResults::Close() {
    if (_battleResults) _battleResults->Object().Destroy();
    Object().Destroy();
}

void SequencedBattleResults::HideGameCamera() {
    if (engine::Camera* camera = engine::Camera::Main()) camera->SetLayerMask(0);
}

}  // namespace Diza
