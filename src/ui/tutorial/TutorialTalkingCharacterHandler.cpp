#include "ui/tutorial/TutorialTalkingCharacterHandler.h"
#include "engine/animation/Tween.h"
#include "ui/localization/LocalizationManager.h"

namespace Diza {

void TutorialTalkingCharacterHandler::ShowSpeechText(const std::string& text) {
    _left.speech->SetText(text);
    _right.speech->SetText(text);
}

void TutorialTalkingCharacterHandler::ShowCharacterType(TutorialCharacterType type, bool isLeft) {
    const Side &talking = isLeft ? _left : _right, &listening = isLeft ? _right : _left;
    listening.portrait->SetColor(Color::FromPacked(0x505050FF));
    listening.bubble->SetActive(false);

    talking.bubble->SetActive(true);
    if (auto* tween = talking.bubble->Get<engine::Tween>()) {
        tween->ResetToBeginning();
        tween->PlayForward();
    }

    const bool hasSpeaker = type != TutorialCharacterType::Empty;
    talking.portrait->Object().SetActive(hasSpeaker);
    talking.speaker->Object().SetActive(hasSpeaker);
    if (!hasSpeaker) return;
    talking.portrait->SetSpriteName(std::string(NameOf(type)));
    talking.portrait->SetColor(Color::White);
    talking.speaker->SetText(Localized(SpeakerNameKey(type)));
}

void TutorialTalkingCharacterHandler::TakeTaps(std::function<void()> onFullscreenClicked) {
    _onFullscreenClicked = std::move(onFullscreenClicked);
    _tapHint->SetActive(true);
}

void TutorialTalkingCharacterHandler::HandleTap() {
    if (const auto tell = _onFullscreenClicked) tell();
}

}  // namespace Diza
