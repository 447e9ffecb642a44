#pragma once
#include "engine/ui/UILabel.h"
#include "ui/tutorial/MessageBoxPosition.h"

namespace Diza {

/// The text box of the tutorial, which has four possible positions.
class TutorialTextHandler final : public engine::Component {
public:
    void SetPosition(MessageBoxPosition position) {
        TextBoxWidget_Top->SetActive(position == MessageBoxPosition::Top);
        TextBoxWidget_Center->SetActive(position == MessageBoxPosition::Center);
        TextBoxWidget_Bottom->SetActive(position == MessageBoxPosition::Bottom);
        TextBoxWidget_Left->SetActive(position == MessageBoxPosition::Left);
    }
    void ShowText(const std::string& text) {
        for (const auto& label : {Text_Top, Text_Center, Text_Bottom, Text_Left}) label->SetText(text);
    }

    engine::UIWidget& Box() const {
        for (const auto& box : {TextBoxWidget_Top, TextBoxWidget_Center, TextBoxWidget_Bottom})
            if (box->IsActive()) return *box->Get<engine::UIWidget>();
        return *TextBoxWidget_Left->Get<engine::UIWidget>();
    }

    Ref<engine::UILabel> Text_Top, Text_Center, Text_Bottom, Text_Left;
    Ref<engine::SceneObject> TextBoxWidget_Top, TextBoxWidget_Center, TextBoxWidget_Bottom, TextBoxWidget_Left;

    FIELDS(Text_Top, Text_Center, Text_Bottom, Text_Left, TextBoxWidget_Top, TextBoxWidget_Center, TextBoxWidget_Bottom,
           TextBoxWidget_Left)
};

}  // namespace Diza
