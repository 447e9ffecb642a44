#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UIGrid.h"
#include "engine/ui/UILabel.h"
#include "frame/Callback.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

class GameModel;
class INetworkPopupSender;
class IPopupFactory;

using LanguageCallback = std::function<void(const std::string& languageCode)>;

/// One language of the list.
class LanguageButtonWidget final : public DizaUIWidget {
public:
    Ref<engine::UILabel> Label;

    void Init(std::string languageCode, LanguageCallback onClickCallback);
    void Highlight(bool highlight);
    void EnableButton(bool enable);
    void HandleOnClick() { CallIfSet(_onClickCallback, _languageCode); }

    FIELDS_OF(DizaUIWidget, Label, _button, _highlightOverlay, _buttonBackground)
    ACTIONS(HandleOnClick)

private:
    Ref<engine::UIButton> _button;
    Ref<engine::SceneObject> _highlightOverlay;
    Ref<engine::SceneObject> _buttonBackground;
    std::string _languageCode;
    LanguageCallback _onClickCallback;
};

/// A button for each language. With a confirmation a tap changes the game's language; without one it is only reported.
class LanguageSettingsView final : public engine::Component {
public:
    Ref<engine::UIGrid> ButtonGrid;

    void Show(const std::vector<std::string>& languageCodes, Callback onClose, LanguageCallback onLangSelected,
              bool showConfirmationPopup, bool highLightCurrentLang);
    void ClearLanguageButtons();
    bool IsCurrentLanguage(std::string_view languageCode) const;

    void HandleOnCloseClicked() { CallIfSet(_onClose); }
    void HandleOnLanguageButtonClicked(const std::string& languageCode);

    FIELDS(ButtonGrid)
    ACTIONS(HandleOnCloseClicked)

private:
    engine::Service<GameModel> _gameModel{this};
    engine::Service<IPopupFactory> _popups{this};
    engine::Service<INetworkPopupSender> _sender{this};
    std::vector<Ref<LanguageButtonWidget>> _languageButtons;
    Callback _onClose;
    LanguageCallback _onLangSelected;
    bool _showConfirmationPopup = false;
};

}  // namespace Diza
