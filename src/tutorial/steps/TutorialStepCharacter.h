#pragma once
#include "tutorial/steps/ATutorialStep.h"
#include "ui/tutorial/TutorialCharacter.h"

namespace Diza {

class TutorialTalkingCharacterHandler;

/// A dialogue. Each tap shows the next line, and the tap after the last line ends the dialogue.
class TutorialStepCharacter final : public ATutorialStep {
public:
    /// Taps are ignored during this time, because the player may have aimed at something that the dialogue now covers.
    /// In seconds.
    static constexpr float TapDelay = 1.5f;

    TutorialStepCharacter(std::string id, std::vector<TutorialCharacter> lines)
        : ATutorialStep(std::move(id)), _lines(std::move(lines)) {}

    /// Called at the last tap, before the step finishes.
    std::function<void()> OnFullscreenClicked;

private:
    bool Show() override;
    void Hide() override;
    void ShowNextLine();
    /// A lone speaker stands on the side where he hides less.
    void ChooseSide();
    void ChangeSides();
    void ShowSpeaker();
    void OnTap();

    std::vector<TutorialCharacter> _lines;
    size_t _shownLines = 0;
    bool _isOnOtherSide = false;
    Ref<TutorialTalkingCharacterHandler> _panel;
};

}  // namespace Diza
