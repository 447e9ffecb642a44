#pragma once
#include "engine/ui/UILabel.h"
#include "ui/tutorial/MessageBoxPosition.h"

namespace Diza {

/// The text box of the tutorial, which has three possible positions.
class TutorialTextHandler final : public engine::Component {
public:
    void SetPosition(MessageBoxPosition position) {
        TextBoxWidget_Top->SetActive(position == MessageBoxPosition::Top);
        TextBoxWidget_Center->SetActive(position == MessageBoxPosition::Center);
        TextBoxWidget_Bottom->SetActive(position == MessageBoxPosition::Bottom);
    }
    void ShowText(const std::string& text) {
        for (const auto& label : {Text_Top, Text_Center, Text_Bottom}) label->SetText(text);
    }

    Ref<engine::UILabel> Text_Top, Text_Center, Text_Bottom;
    Ref<engine::SceneObject> TextBoxWidget_Top, TextBoxWidget_Center, TextBoxWidget_Bottom;

    FIELDS(Text_Top, Text_Center, Text_Bottom, TextBoxWidget_Top, TextBoxWidget_Center, TextBoxWidget_Bottom)
};

}  // namespace Diza
