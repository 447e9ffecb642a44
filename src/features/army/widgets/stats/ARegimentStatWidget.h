#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/UILabel.h"
#include "engine/ui/UISprite.h"
#include "ui/presenters/stats/IStatPresenter.h"
#include "ui/widgets/DizaUIWidget.h"

namespace Diza {

struct EquipmentStatViewData;

/// One line of a regiment's statistics. A layout may leave out any of its parts.
class ARegimentStatWidget : public DizaUIWidget {
public:
    Ref<engine::Tween> FlashTween;
    Ref<engine::UISprite> CompareTriangle, Icon;
    Ref<engine::UILabel> Value, Title, Description;

    void SetContent(std::string value, std::string title, std::string description, std::string spriteName,
                    ComparisionType benefit);
    void SetContent(const EquipmentStatViewData& stat);
    /// Shows the gain: "+2%".
    void SetContent(const IStatPresenter& stat);

    /// Turns and colours the triangle, and leaves it hidden: the animations reveal it.
    void SetCompareTriangle(ComparisionType benefit);
    void HideCompareTriangle();
    void SetWidgetWidth(int width) { Get<engine::UIWidget>()->SetWidth(width); }
    void SetWidgetPivot(engine::UIPivot pivot) { Get<engine::UIWidget>()->SetPivot(pivot); }
    /// Where a flying gain lands.
    engine::Transform& CenterTransform() const { return FlashTween->Transform(); }

    void ShowStatUpdatedAnimation();
    void ShowStatDiffAnimation();
    void ShowFlash();
    void ShowStatColor(const Color& color);

    FIELDS_OF(DizaUIWidget, FlashTween, CompareTriangle, Icon, Value, Title, Description)
};

}  // namespace Diza
