#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/tutorial/TutorialCharacter.h"

namespace Diza {

/// Two speakers with their speech bubbles. The one who is listening is dimmed.
class TutorialTalkingCharacterHandler final : public engine::Component {
public:
    struct Side {
        Ref<engine::UISprite> portrait;
        Ref<engine::SceneObject> bubble;
        Ref<engine::UILabel> speaker;
        Ref<engine::UILabel> speech;

        FIELDS(portrait, bubble, speaker, speech)
    };

    void ShowSpeechText(const std::string& text);
    /// The type Empty removes the portrait on this side.
    void ShowCharacterType(TutorialCharacterType type, bool isLeft);
    /// Whether a speaker on this side would hide more of the screen than on the other.
    bool IsInTheWay(bool isLeft) const;
    /// Moves the speech off what the player should see.
    void MakeRoom();
    /// Before this call, taps have no effect.
    void TakeTaps(std::function<void()> onFullscreenClicked);

    void HandleTap();

    FIELDS(_left, _right, _tapHint)
    ACTIONS(HandleTap)

private:
    Side _left, _right;
    Ref<engine::SceneObject> _tapHint;
    std::optional<Vec3> _home;  // the usual place of a bubble
    std::function<void()> _onFullscreenClicked;
};

}  // namespace Diza
