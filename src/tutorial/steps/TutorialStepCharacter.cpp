#include "tutorial/steps/TutorialStepCharacter.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tutorial/TutorialTalkingCharacterHandler.h"
#include "ui/tutorial/overlay.h"

namespace Diza {

bool TutorialStepCharacter::Show() {
    _panel = ShowTutorialView<TutorialTalkingCharacterHandler>(UiUtils::Templates().TUTORIAL_CHARACTER);
    if (!_lines.empty()) {
        ChooseSide();
        ShowNextLine();
        constexpr float UntilAtRest = 0.4f;
        _panel->CallAfter(UntilAtRest, Guard(this, [this] {
                              const bool wasOnOtherSide = _isOnOtherSide;
                              ChooseSide();
                              if (_isOnOtherSide != wasOnOtherSide) ChangeSides();
                              _panel->MakeRoom();
                          }));
    }
    _panel->CallAfter(TapDelay, Guard(this, [this] { _panel->TakeTaps(Guard(this, [this] { OnTap(); })); }));
    return true;
}

void TutorialStepCharacter::Hide() { RemoveTutorialView(_panel); }

void TutorialStepCharacter::ShowNextLine() {
    _panel->ShowSpeechText(LocalizationManager::GetLocalizedString(_lines.at(_shownLines++).SpeechText));
    ShowSpeaker();
    _panel->MakeRoom();
}

void TutorialStepCharacter::ChooseSide() {
    const TutorialCharacterPosition asked = _lines.front().Position;
    const bool isAlone = std::ranges::count(_lines, asked, &TutorialCharacter::Position) == std::ssize(_lines);
    _isOnOtherSide = isAlone && _panel->IsInTheWay(asked == TutorialCharacterPosition::Left);
}

void TutorialStepCharacter::ChangeSides() {
    const bool wasLeft = (_lines.front().Position == TutorialCharacterPosition::Left) == _isOnOtherSide;
    _panel->ShowCharacterType(TutorialCharacterType::Empty, wasLeft);
    ShowSpeaker();
}

void TutorialStepCharacter::ShowSpeaker() {
    const TutorialCharacter& line = _lines.at(_shownLines - 1);
    _panel->ShowCharacterType(line.Type, (line.Position == TutorialCharacterPosition::Left) != _isOnOtherSide);
}

void TutorialStepCharacter::OnTap() {
    const auto self = PtrTo(this);
    const std::optional<FunnelStep> read = _shownLines > 0 ? _lines.at(_shownLines - 1).FunnelStep : std::nullopt;
    if (_shownLines < _lines.size()) {
        ShowNextLine();
    } else {
        if (OnFullscreenClicked) OnFullscreenClicked();
        Finish();
    }
    if (read) read->Track();
}

}  // namespace Diza
