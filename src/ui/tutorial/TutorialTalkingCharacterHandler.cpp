#include "ui/tutorial/TutorialTalkingCharacterHandler.h"
#include "engine/animation/Tween.h"
#include "engine/layout/LayoutBox.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tutorial/FreeRoom.h"

namespace Diza {

namespace {

/// The part of a portrait that isn't transparent. Its lowest part may stand before the navigation bar.
engine::Rect FigureOf(const engine::UISprite& portrait) {
    constexpr float NavigationBar = 84;
    const engine::Rect place = FreeRoom::PlaceOf(portrait);
    const float side = place.Width() * 0.22f;
    return {std::max(place.left + side, 0.0f), NavigationBar, place.right - side,
            place.bottom + place.Height() * 0.65f};
}

}  // namespace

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

bool TutorialTalkingCharacterHandler::IsInTheWay(bool isLeft) const {
    constexpr float SlightlyMore = 1.25f;
    const FreeRoom room;
    const float left = room.HiddenBy(FigureOf(*_left.portrait)), right = room.HiddenBy(FigureOf(*_right.portrait));
    return isLeft ? left > SlightlyMore * right : right > SlightlyMore * left;
}

void TutorialTalkingCharacterHandler::MakeRoom() {
    engine::LayoutBox::Refresh(Object());
    FreeRoom room;
    for (const Side& side : {_left, _right})
        if (side.portrait->Object().IsActive()) room.Keep(FigureOf(*side.portrait));

    auto& bubble = *(_left.bubble->IsActive() ? _left : _right).bubble->Get<engine::UIWidget>();
    auto& hint = *_tapHint->Get<engine::UIWidget>();
    if (!_home) _home = bubble.Transform().LocalPosition();
    bubble.Transform().SetLocalPosition(*_home);
    room.Settle(bubble, std::nullopt, static_cast<float>(hint.Height()) / 2);
    const engine::Rect speech = bubble.ParentRect();
    hint.Transform().SetLocalPosition({speech.Center().x, speech.bottom, 0});
}

void TutorialTalkingCharacterHandler::TakeTaps(std::function<void()> onFullscreenClicked) {
    _onFullscreenClicked = std::move(onFullscreenClicked);
    _tapHint->SetActive(true);
}

void TutorialTalkingCharacterHandler::HandleTap() {
    if (const auto tell = _onFullscreenClicked) tell();
}

}  // namespace Diza
