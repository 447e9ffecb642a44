#include "tutorial/steps/TutorialStepCharacter.h"
#include "ui/localization/LocalizationManager.h"
#include "ui/tutorial/TutorialTalkingCharacterHandler.h"
#include "ui/tutorial/overlay.h"

namespace Diza {

bool TutorialStepCharacter::Show() {
    _panel = ShowTutorialView<TutorialTalkingCharacterHandler>(UiUtils::Templates().TUTORIAL_CHARACTER);
    if (!_lines.empty()) ShowNextLine();
    _panel->CallAfter(TapDelay, Guard(this, [this] { _panel->TakeTaps(Guard(this, [this] { OnTap(); })); }));
    return true;
}

void TutorialStepCharacter::Hide() { RemoveTutorialView(_panel); }

void TutorialStepCharacter::ShowNextLine() {
    const TutorialCharacter& line = _lines.at(_shownLines++);
    _panel->ShowSpeechText(LocalizationManager::GetLocalizedString(line.SpeechText));
    _panel->ShowCharacterType(line.Type, line.Position == TutorialCharacterPosition::Left);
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
