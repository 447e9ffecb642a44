#pragma once
#include "engine/ui/UILabel.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

/// A small notice without buttons, shown while a call is slow.
class BadConnectionPopupWidget final : public DizaUIWidget {
public:
    using DizaUIWidget::Enable;
    void Enable(const std::string& title);
    void Hide() override;
    void PositionWidgetAtPosition(engine::SceneObject& widget);

    Ref<engine::UILabel> Title;
    Ref<engine::SceneObject> WidgetPosition;
    FIELDS_OF(DizaUIWidget, Title, WidgetPosition)
};

}  // namespace Diza
