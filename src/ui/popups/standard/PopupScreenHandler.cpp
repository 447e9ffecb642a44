#include "ui/popups/standard/PopupScreenHandler.h"
#include "ui/utils/optionalParts.h"

namespace Diza {

void PopupScreenHandler::OnCreated() {
    for (const Ref<engine::UIButton>& button : {Button1, Button2, Button3, GenericBtnCancel})
        if (button) button->clicks.Add(this, [this, button] { OnClick(&button->Object()); });
}

void PopupScreenHandler::Init() {
    _choices = {{Button1, GenericButtonLabel1, {Button1Callback}},
                {Button2, GenericButtonLabel2, {Button2Callback}},
                {Button3, GenericButtonLabel3, {Button3Callback}}};
}

PopupScreenHandler::Choice& PopupScreenHandler::ChoiceAt(int index) {
    if (_choices.empty()) Init();
    return _choices.at(index);
}

void PopupScreenHandler::ShowButton(int index, bool doShow, std::string text, Callback callback) {
    ChoiceAt(index).button->Object().SetActive(doShow);
    ChoiceAt(index).callbacks.push_back(std::move(callback));
    ShowButtonLabel(index, std::move(text));
}

void PopupScreenHandler::ShowButtonLabel(int index, std::string text) {
    ChoiceAt(index).label->SetText(std::move(text));
}

void PopupScreenHandler::ShowTexts(std::string titleText, std::string messageText, std::string valueText) {
    SetTextOf(GenericLabelTitle, std::move(titleText));
    SetTextOf(GenericLabelMessage, std::move(messageText));
    SetTextOf(GenericLabelValue, std::move(valueText));
}

void PopupScreenHandler::Hide() {
    Button1Callback = Button2Callback = Button3Callback = ButtonCancelCallback = nullptr;
    for (Choice& choice : _choices) choice.callbacks.clear();
}

void PopupScreenHandler::OnClick(engine::SceneObject* obj) {
    for (int index = 0; index < BUTTON_AMOUNT; ++index) {
        if (!obj || obj->Name() != "Button_" + std::to_string(index + 1)) continue;
        for (const Callback& callback : std::vector(ChoiceAt(index).callbacks)) CallIfSet(callback);
        return;
    }
    CallIfSet(ButtonCancelCallback);
}

}  // namespace Diza
