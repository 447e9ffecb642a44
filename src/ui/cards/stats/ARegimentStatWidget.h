#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

struct EquipmentStatViewData;

/// One line of a regiment's statistics. Any of its parts may be missing in a layout.
class ARegimentStatWidget : public DizaUIWidget {
public:
    Ref<engine::Tween> FlashTween;
    Ref<engine::UISprite> CompareTriangle, Icon;
    Ref<engine::UILabel> Value, Title, Description;

    void SetContent(std::string value, std::string title, std::string description, std::string spriteName,
                    ComparisionType benefit);
    void SetContent(const EquipmentStatViewData& stat);
    /// Shows the gain, such as "+2%".
    void SetContent(const IStatPresenter& stat);

    /// Rotates and colours the triangle, but keeps it hidden until an animation shows it.
    void SetCompareTriangle(ComparisionType benefit);
    void HideCompareTriangle();
    void SetWidgetWidth(int width) { Get<engine::UIWidget>()->SetWidth(width); }
    void SetWidgetPivot(engine::UIPivot pivot) { Get<engine::UIWidget>()->SetPivot(pivot); }
    /// The place where a flying gain arrives.
    engine::Transform& CenterTransform() const { return FlashTween->Transform(); }

    void ShowStatUpdatedAnimation();
    void ShowStatDiffAnimation();
    void ShowFlash();
    void ShowStatColor(const Color& color);

    FIELDS_OF(DizaUIWidget, FlashTween, CompareTriangle, Icon, Value, Title, Description)
};

}  // namespace Diza
