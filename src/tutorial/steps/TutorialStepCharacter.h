#pragma once
#include "tutorial/steps/ATutorialStep.h"
#include "tutorial/steps/TutorialCharacter.h"

namespace Diza {

class TutorialTalkingCharacterHandler;

/// A dialogue: each tap brings the next line, and the one after the last ends it.
class TutorialStepCharacter final : public ATutorialStep {
public:
    /// Taps in the first seconds were meant for what was there before.
    static constexpr float TapDelay = 1.5f;

    TutorialStepCharacter(std::string id, std::vector<TutorialCharacter> lines)
        : ATutorialStep(std::move(id)), _lines(std::move(lines)) {}

    /// Runs at the last tap, before the step finishes.
    std::function<void()> OnFullscreenClicked;

private:
    bool Show() override;
    void Hide() override;
    void ShowNextLine();
    void OnTap();

    std::vector<TutorialCharacter> _lines;
    size_t _shownLines = 0;
    Ref<TutorialTalkingCharacterHandler> _panel;
};

}  // namespace Diza
