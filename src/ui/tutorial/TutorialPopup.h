#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"

namespace Diza {

/// The popup that explains something on the battlefield.
class TutorialPopup final : public engine::Component {
public:
    void Show(const std::string& spriteName, const std::string& titleText, const std::string& descriptionText,
              const std::string& popupTitle, std::function<void()> onConfirmClicked) {
        Sprite->SetSpriteName(spriteName);
        TitleLabel->SetText(titleText);
        DescriptionLabel->SetText(descriptionText);
        PopupTitleLabel->SetText(popupTitle);
        _onConfirmClicked = std::move(onConfirmClicked);
    }
    void HandleOnConfirmClicked() {
        if (const auto tell = _onConfirmClicked) tell();
    }

    Ref<engine::UISprite> Sprite;
    Ref<engine::UILabel> PopupTitleLabel, TitleLabel, DescriptionLabel;

    FIELDS(Sprite, PopupTitleLabel, TitleLabel, DescriptionLabel)
    ACTIONS(HandleOnConfirmClicked)

private:
    std::function<void()> _onConfirmClicked;
};

/// A dialogue with a picture, a title and a text.
class TutorialImageDialog final : public engine::Component {
public:
    void Show(const std::string& spriteName, const std::string& titleText, const std::string& contentText,
              std::function<void()> onContinueClicked) {
        _sprite->SetSpriteName(spriteName);
        _titleLabel->SetText(titleText);
        _contentLabel->SetText(contentText);
        _onContinueClicked = std::move(onContinueClicked);
    }
    void HandleOnContinueClicked() {
        if (const auto tell = _onContinueClicked) tell();
    }

    FIELDS(_sprite, _titleLabel, _contentLabel)
    ACTIONS(HandleOnContinueClicked)

private:
    Ref<engine::UISprite> _sprite;
    Ref<engine::UILabel> _titleLabel, _contentLabel;
    std::function<void()> _onContinueClicked;
};

}  // namespace Diza
