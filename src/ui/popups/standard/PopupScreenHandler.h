#pragma once
#include "engine/ui/UIButton.h"
#include "engine/ui/UILabel.h"
#include "frame/Callback.h"
#include "ui/widgets/UIHandler.h"

namespace Diza {

/// A popup with up to three buttons, which it tells apart by their names "Button_1" to "Button_3".
class PopupScreenHandler final : public UIHandler {
public:
    static constexpr int BUTTON_AMOUNT = 3;

    Ref<engine::UIButton> Button1, Button2, Button3, GenericBtnCancel;
    Ref<engine::UILabel> GenericLabelTitle, GenericLabelMessage, GenericLabelValue;
    Ref<engine::UILabel> GenericButtonLabel1, GenericButtonLabel2, GenericButtonLabel3;
    Ref<engine::SceneObject> IconPosition;
    /// Callbacks of the three buttons must be set before Init.
    Callback Button1Callback, Button2Callback, Button3Callback, ButtonCancelCallback;

    void Init();
    /// Shows or hides a button. The callback is added after those that the button has already.
    void ShowButton(int index, bool doShow, std::string text, Callback callback);
    void ShowButtonLabel(int index, std::string text);
    void ShowTexts(std::string titleText, std::string messageText, std::string valueText);
    /// Clears the callbacks; the popup stays visible.
    void Hide();

    void OnClick(engine::SceneObject* obj) override;
    void OnCreated() override;

    FIELDS_OF(UIHandler, Button1, Button2, Button3, GenericBtnCancel, GenericLabelTitle, GenericLabelMessage,
              GenericLabelValue, GenericButtonLabel1, GenericButtonLabel2, GenericButtonLabel3, IconPosition)

private:
    struct Choice {
        Ref<engine::UIButton> button;
        Ref<engine::UILabel> label;
        std::vector<Callback> callbacks;
    };
    Choice& ChoiceAt(int index);

    std::vector<Choice> _choices;
};

}  // namespace Diza
