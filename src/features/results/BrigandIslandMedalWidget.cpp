#include "features/results/BrigandIslandMedalWidget.h"
#include "battle/ui/results/BattleResultsInfo.h"
#include "engine/animation/Animation.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/UIButton.h"
#include "engine/ui/UISprite.h"
#include "foundation/logging/faults.h"
#include "model/GameModel.h"
#include "model/state/ParsedUserState.h"
#include "model/state/playerRecords.h"
#include "net/messages/battlePayloads.h"
#include "services/audio/UIPlaySound.h"
#include "ui/cards/displayOptions.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/popups/IPopupFactory.h"
#include "ui/presenters/regiments/IRegimentPresenter.h"
#include "ui/utils/optionalParts.h"
#include "visuals/animation/AnimationExtensions.h"

namespace Diza {

void BrigandIslandMedalWidget::Show(Ptr<BattleResultsInfo> results, Ptr<FinishBattlePayload> payload,
                                    std::string medalName, MedalDisplayState state, Callback onPicked) {
    _payload = std::move(payload);
    _medalName = std::move(medalName);
    _onPicked = std::move(onPicked);
    qualityLabel->SetText(Localized("BrigandIsland_" + _medalName + "_Medal"));
    UpdateVisualState(state);
    Button->clicks.Replace(this, [this, results] {
        if (IsSelected()) return;
        const auto give = Guard(this, [this](Ptr<IRegimentPresenter> regiment) { RegimentSelected(*regiment); });
        _popups->ShowPickRegimentsPopup(results, give, RegimentDisplayOptions{.ShowShardProgress = true});
    });
}

void BrigandIslandMedalWidget::UpdateVisualState(MedalDisplayState state) {
    _state = state;
    const bool isMissed = state == MedalDisplayState::off;
    CollectButton->SetActive(!IsSelected());
    SetActiveOf(Completed, state == MedalDisplayState::pickedUp);
    SetActiveOf(CallToAction, isMissed);
    CallToAction->SetText(isMissed ? Localized("BrigandIsland_Failed_Medal") : "");
    CallToAction->SetColor(isMissed ? FailedColor : BaseColor);
    Medal->SetSpriteName("brigand_" + (isMissed ? "empty" : _medalName) + "_medal");
    if (PlaySound) PlaySound->audioClip = IsSelected() ? LockSound : UnLockedSound;
}

void BrigandIslandMedalWidget::RegimentSelected(const IRegimentPresenter& regiment) {
    const std::string playerId = _gameModel->User().PlayerState()->uuid;
    auto& players = _payload->battleResults->regiments;
    if (!players.Has(playerId)) return ReportError("playerID", playerId);
    if (!players[playerId].Has(regiment.Id())) return ReportError("presenterId", regiment.Id());

    std::vector<std::string>& items = players[playerId][regiment.Id()].itemIds;
    if (!IsSelected() && std::ranges::find(items, _medalName) == items.end()) items.push_back(_medalName);
    UpdateVisualState(MedalDisplayState::pickedUp);
    CallIfSet(_onPicked);
}

void BrigandIslandMedalWidget::ReportError(const std::string& key, const std::string& value) {
    RecordFault("[BrigandIslandMedalWidget]",
                "Failed to get Regiment to award medal meta:Key : " + key + " value :" + value);
}

void BrigandIslandMedalAnimation::ShowMedal() {
    Object().SetActive(true);
    StartRoutine(WaitAFrameAndPlay());
}

engine::Routine BrigandIslandMedalAnimation::WaitAFrameAndPlay() {
    co_yield engine::NextFrame{};
    RewardRevealAnimation.Speed = 1;
    AnimationExtensions::Play(AnimationToPlay, RewardRevealAnimation, Guard(this, [this] { ShowNextMedal(); }));
}

void BrigandIslandMedalAnimation::ShowNextMedal() {
    LoopAnimation();
    if (NextMedal) NextMedal->ShowMedal();
}

void BrigandIslandMedalAnimation::PlayShakeAnimation() {
    for (const auto& medal : MedalGroup) medal->Play(medal->RewardShakeAnimation);
}

void BrigandIslandMedalAnimation::Play(const AnimationInfo& clip) { AnimationExtensions::Play(AnimationToPlay, clip); }

}  // namespace Diza
