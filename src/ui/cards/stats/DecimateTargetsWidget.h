#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// The classes that a regiment is strong against.
class DecimateTargetsWidget final : public DizaUIWidget {
public:
    std::vector<Ref<engine::UISprite>> Icons;
    Ref<engine::UILabel> Title, Description, Value;

    void SetContent(std::string title, std::string description, const std::vector<std::string>& spriteNames);
    /// An empty name hides the icon.
    void ShowDecimateTarget(size_t index, const std::string& spriteName);
    void HideDecimateTarget(size_t index);

    FIELDS_OF(DizaUIWidget, Icons, Title, Description, Value)
};

}  // namespace Diza
