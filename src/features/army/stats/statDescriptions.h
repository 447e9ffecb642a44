#pragma once
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/utils/optionalParts.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// Explains one statistic.
class RegimentStatDescriptionWidget final : public DizaUIWidget {
public:
    void SetContent(std::string title, std::string description, std::string spriteName) {
        SetTextOf(Title, std::move(title));
        SetTextOf(Description, std::move(description));
        if (Icon && spriteName.find("ClassIcon") != spriteName.npos) Icon->SetColor(Color::White);
        SetSpriteOf(Icon, std::move(spriteName));
    }

    FIELDS_OF(DizaUIWidget, Title, Description, Icon)

private:
    Ref<engine::UILabel> Title, Description;
    Ref<engine::UISprite> Icon;
};

/// Explains a statistic that has no icon.
class RegimentStatDescriptionNoIconWidget final : public DizaUIWidget {
public:
    void SetContent(std::string title, std::string description) {
        SetTextOf(Title, std::move(title));
        SetTextOf(Description, std::move(description));
    }

    FIELDS_OF(DizaUIWidget, Title, Description)

private:
    Ref<engine::UILabel> Title, Description;
};

}  // namespace Diza
